#include "tour/FriendSteps.h"

#include "city/store/Accounts.h"
#include "engine/input/Input.h"
#include "engine/record/Uuid.h"
#include "engine/store/Database.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

void OpenFriendList(Visitor& visitor) {
  if (!visitor.Find("SideMenuFriendButton")) visitor.Tap("GlobalSideMenuControls/button");
  visitor.Tap("SideMenuFriendButton/button");
  visitor.WaitFor("newFriendButton");
  visitor.Step(1);
}

void LeaveFriendList(Visitor& visitor) {
  visitor.Tap("FriendView(Clone)/backButton");
  visitor.Until([&] { return visitor.CanPress("SideMenuFriendButton/button"); }, "the side menu");
  visitor.Step(0.5);
}

void SearchFor(Visitor& visitor, const std::string& name) {
  visitor.Tap("searchInputField");
  visitor.In([&] { visitor.Find<InputField>("searchInputField")->SetText(""); });
  visitor.Type("searchInputField", name);
  for (const bool isDown : {true, false}) {
    visitor.In([&] { Input::Current().FeedKey(Key::Enter, isDown); });
    visitor.Step();
  }
  visitor.Step(0.5);
}

std::string AddResident(City& city, const std::string& name) {
  const std::string id = Uuid::Random().ToString();
  const DateTime now = city.Options().Clock();
  city.Edit([&](Database& db) {
    db.Run("INSERT INTO accounts (user_id, character_id, last_seen) VALUES (?, ?, ?)",
           NewUserId(db), id, now);
    db.Run(
        "INSERT INTO characters (character_id, account_id, avatar_id, name, created_at) "
        "VALUES (?, ?, ?, ?, ?)",
        id, db.LastId(), Uuid::Random().ToString(), name, now);
  });
  return id;
}

void AddFriendRequest(City& city, const std::string& fromId, const std::string& toId) {
  const DateTime now = city.Options().Clock();
  city.Edit([&](Database& db) {
    db.Run("INSERT INTO friend_requests VALUES (?, ?, ?)", fromId, toId, now);
  });
}

void AddFriendship(City& city, const std::string& oneId, const std::string& otherId) {
  const DateTime now = city.Options().Clock();
  city.Edit([&](Database& db) {
    db.Run("INSERT INTO friends VALUES (?1, ?2, ?3), (?2, ?1, ?3)", oneId, otherId, now);
  });
}

}  // namespace Zorvan
