/*
 * Runs an evening for several apps in one process against a city with a database on disk. People
 * holds the visitors in order of arrival, and the first one's app time is the clock for the city
 * and for every newcomer. The ways of coming open an app, play a script from the title and then
 * note the visitor's ids, which the database queries need. Pass moves everybody by equal frames,
 * and the checks at the end compare what an app holds with what the city's tables say.
 */
#include "tests/evening/Evening.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/realtime/members/LiveSessionMemberManager.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/user/CharacterData.h"
#include "app/user/SignedIn.h"
#include "city/content/CityContent.h"
#include "city/store/CityDay.h"
#include "engine/platform/InProject.h"
#include "engine/platform/Platform.h"
#include "tests/evening/Arrival.h"
#include "tests/evening/Company.h"
#include "tour/MenuSteps.h"
#include "tour/ProfileSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

// The city as it is; read once.
const std::shared_ptr<const CityContent>& RealContent() {
  static const auto content = CityContent::Load(InProject("/city"));
  return content;
}

// Works after the sign-in has finished, because the ids are read from the signed-in user of this
// visitor's app. Queries with a CharacterId that was not noted would find no rows.
void KnowWho(Visitor& visitor) {
  visitor.In([&] {
    visitor.UserId = SignedIn::User().ID();
    visitor.CharacterId = SignedIn::Character().ID;
  });
}

}  // namespace

// Day 4 gives 4 April 2026, 17:00. The clock handed to the town reads _start and People, so both
// are declared before Town and exist when the city first asks for the time.
Evening::Evening(int day)
    : _start(CityDay::Moment(DateTime(2026, 4, day, 17))),
      Town({.DatabasePath = _disk / "city.db",
            .Content = RealContent(),
            .AssetBuilds = InBundles(),
            .PasswordRounds = 1,
            .Clock = [this] { return Now(); }}) {}

void Evening::TearDown() {
  SaveWhatTheySee();
  // The last to come is closed first, as Now() reads the front visitor's time. Emptying People
  // here also matters because Town is declared after it and would otherwise be destroyed while
  // apps still exist. Failures are read after Close, so those from closing count too.
  for (; !People.empty(); People.pop_back()) {
    People.back().GetApp().Close();
    EXPECT_EQ(People.back().Failures, std::vector<std::string>());
  }
}

// For people to look at, when they name a folder.
void Evening::SaveWhatTheySee() {
  const char* folder = std::getenv("ZORVAN_PICTURES");
  // Pictures are taken for a failed test with a folder named, and before TearDown closes the apps.
  if (!folder || !HasFailure()) return;
  for (std::size_t i = 0; i < People.size(); ++i)
    People[i].SavePicture(std::string(folder) + "/evening-" + std::to_string(i + 1) + ".png");
}

Visitor& Evening::OpenApp() {
  const DateTime now = Now();
  // A deque keeps references to its elements valid when another is added at the end, so tests may
  // hold on to a Visitor& while more people come.
  Visitor& visitor = People.emplace_back(*Town, Town.Address());
  // Somebody who comes ten minutes into the evening starts with a phone that shows 17:10, like the
  // city.
  visitor.GetApp().Time().SetWallClock(now.ToLocal());
  visitor.StepWith(People.front());
  visitor.OpenApp();
  return visitor;
}

Visitor& Evening::Come(const std::string& name) {
  Visitor& visitor = OpenApp();
  RegisterWithId(*Town, visitor, name);
  KnowWho(visitor);
  return visitor;
}

Visitor& Evening::ComeAsGuest(const std::string& name) {
  Visitor& visitor = OpenApp();
  RegisterAsGuest(visitor, name);
  KnowWho(visitor);
  return visitor;
}

Visitor& Evening::TakeOtherPhone(const std::string& name) {
  Visitor& visitor = OpenApp();
  SignInWithId(*Town, visitor, name);
  KnowWho(visitor);
  return visitor;
}

Visitor& Evening::ComeToTheExpo(const std::string& name) {
  Visitor& visitor = OpenApp();
  RegisterAtTheExpo(visitor, name);
  KnowWho(visitor);
  return visitor;
}

DateTime Evening::Now() const {
  // Before anybody has come the evening stands still at its start.
  return _start.AddSeconds(
      People.empty() ? 0 : const_cast<Visitor&>(People.front()).GetApp().Time().RealTime());
}

void Evening::Pass(double seconds, double longestFrame) {
  // Pass(25, 10) runs frames of 10, 10 and 5 seconds for everybody. The small bound keeps a
  // rounding remainder from costing another frame, and a negative time passes nothing.
  for (double left = seconds; left > 1e-9; left -= longestFrame) {
    for (Visitor& one : People) {
      one.GetApp().Time().Advance(std::min(left, longestFrame));
      one.GetApp().RunFrame();
    }
  }
}

void Evening::PassUntil(const std::function<bool()>& condition, const std::string& what,
                        double seconds) {
  // Checks once per second passed, so the condition may be called many times and may press buttons
  // itself. The closing Until names what was missing if it still does not hold.
  for (double passed = 0; !condition() && passed < seconds; ++passed) Pass(1);
  People.front().Until(condition, what, 1);
}

void Evening::RestartCity(double secondsDown) {
  Town.Kill();
  Pass(secondsDown);
  Town.Start();
}

void Evening::GetBack(Visitor& visitor) {
  // A player may still stand there from before the trouble, so the session must have its one local
  // member too. Find also notices a dialog that cannot be pressed yet.
  const auto isBack = [&] {
    return visitor.Player() && !visitor.Find("okButton") &&
           visitor.In([] { return LiveSessionManager::Instance()->MemberManager().LocalMembers().size() == 1; });
  };
  visitor.Until(
      [&] {
        if (visitor.CanPress("okButton")) visitor.Press("okButton");
        return isBack();
      },
      "the way back", 100);
}

void Evening::ExpectAllToMeet() {
  for (Visitor& one : People) {
    // Both directions are asked, since each app has its own view of the others: one may see
    // somebody who does not see them yet.
    for (Visitor& other : People) one.Until([&] { return Sees(one, other); }, "somebody else", 20);
  }
}

void Evening::ExpectAllBooksInOrder() {
  for (Visitor& one : People) {
    SCOPED_TRACE(one.UserId);
    ExpectBooksInOrder(one);
  }
}

// Starts with the menu closed and closes it again. The coins in the app, the stored balance and
// the sum of its history must be one number; items and unopened presents are compared by count.
void Evening::ExpectBooksInOrder(Visitor& visitor) {
  // The menu asks for the presents.
  visitor.Tap(MenuButton);
  visitor.WaitUntilReady("SideMenuItemBoxButton/button");
  AwaitCityAnswers(visitor);
  visitor.In([&] {
    const CharacterData& character = SignedIn::Character();
    const std::string& id = visitor.CharacterId;
    EXPECT_EQ(character.Coin.Value(), Balance(visitor));
    EXPECT_EQ(Balance(visitor),
              Number("SELECT sum(amount) FROM currency_history JOIN accounts ON "
                     "accounts.id = account_id WHERE character_id = ?", id));
    EXPECT_EQ(std::ssize(character.ItemInventory.AllItems()),
              Number("SELECT count(*) FROM items WHERE character_id = ?", id));
    EXPECT_EQ(static_cast<std::int64_t>(character.PresentInventory.Count()),
              Number("SELECT count(*) FROM presents WHERE character_id = ? AND opened_at IS NULL",
                     id));
  });
  CloseMenu(visitor);
}

std::int64_t Evening::Balance(const Visitor& visitor) {
  return Number("SELECT balance FROM accounts WHERE character_id = ?", visitor.CharacterId);
}

std::int64_t Evening::Owned(const Visitor& visitor, std::int32_t masterItemId) {
  return Number("SELECT count(*) FROM items WHERE master_item_id = " +
                    std::to_string(masterItemId) + " AND character_id = ?",
                visitor.CharacterId);
}

std::int64_t Evening::Number(const std::string& query, const std::string& characterId) {
  std::int64_t number = 0;
  // Reaches through Town to the running city, so it must not be called between a kill and the next
  // start.
  Town->Edit([&](Database& db) { number = db.Number(query, characterId); });
  return number;
}

}  // namespace Zorvan
