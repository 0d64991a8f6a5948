#include "tests/evening/Evening.h"

#include "app/api/facade/NetworkClient.h"
#include "app/core/MainSystem.h"
#include "app/core/PlayerDataManager.h"
#include "app/user/CharacterData.h"
#include "app/user/UserData.h"
#include "city/content/CityContent.h"
#include "engine/platform/Platform.h"
#include "tour/AtHome.h"

namespace Zorvan {

namespace {

// The city as it is; read once.
const std::shared_ptr<const CityContent>& RealContent() {
  static const auto content = CityContent::Load(ZORVAN_SOURCE_DIR "/city");
  return content;
}

void Register(Visitor& visitor, const std::string& name) {
  visitor.Tap("guestLoginButton");
  for (const char* document : {"tosAgreement", "privacyAgreement", "elAgreement"})
    visitor.Tap(std::string(document) + "/linkTrigger");
  visitor.Tap("okButton");
  visitor.WaitFor("userName");
  visitor.Step(0.5);
  visitor.Type("userName", name);
  visitor.Step(0.5);
  for (const char* button :
       {"createUser/okButton", "confirmUser/okButton", "inputButton", "finishButton", "okButton"}) {
    visitor.Tap(button);
  }
  visitor.WaitForText("変更はできません");
  visitor.Tap("okButton");
  visitor.WaitForText("ダウンロード容量");
  visitor.Tap("okButton");
}

}  // namespace

Evening::Evening()
    : _start(DateTime(2026, 4, 1, 17, 0, 0, 0, DateTime::Kind::Local).ToUtc()),
      Town({.DatabasePath = _disk / "city.db",
            .Content = RealContent(),
            .AssetBuilds = ZORVAN_BUNDLES,
            .PasswordRounds = 1,
            .Clock = [this] { return Now(); }}) {}

void Evening::TearDown() {
  for (; !_people.empty(); _people.pop_back()) {
    _people.back().GetApp().Close();
    EXPECT_EQ(_people.back().Failures, std::vector<std::string>());
  }
}

Visitor& Evening::Come(const std::string& name, bool isPerformer) {
  Visitor& visitor = _people.emplace_back(*Town, Town.Address());
  visitor.GetApp().Time().SetWallClock(Now().ToLocal());
  visitor.StepWith(_people.front());
  visitor.OpenApp();
  Register(visitor, name);
  visitor.In([&] {
    const UserData& user = *MainSystem::Instance()->PlayerData->User;
    visitor.UserId = user.ID();
    visitor.CharacterId = user.CharacterData->ID;
  });
  if (isPerformer) {
    Town->Edit([&](Database& db) {
      db.Run("UPDATE accounts SET liver_rank = 1 WHERE user_id = ?", visitor.UserId);
    });
  }
  SettleAtHome(visitor);
  return visitor;
}

double Evening::SecondsPassed() const {
  // The clock is asked for before anybody is here, and in the middle of the first one's start.
  return _people.empty() ? 0 : const_cast<Visitor&>(_people.front()).GetApp().Time().RealTime();
}

DateTime Evening::Now() const {
  return _start.AddSeconds(SecondsPassed());
}

void Evening::Pass(double seconds) {
  constexpr double LongFrame = 0.25;
  for (double left = seconds; left > 1e-9; left -= LongFrame) {
    for (Visitor& one : _people) {
      one.GetApp().Time().Advance(std::min(left, LongFrame));
      one.GetApp().RunFrame();
    }
  }
}

std::int64_t Evening::Number(const std::string& query, const std::string& value) {
  std::int64_t number = 0;
  Town->Edit([&](Database& db) {
    number = value.empty() ? db.Number(query) : db.Number(query, value);
  });
  return number;
}

}  // namespace Zorvan
