/*
 * Checks how the city treats accounts, from signing up as a guest or through the ID service to
 * deletion. Most tests ask through clients of a TestCity and compare response codes; where only
 * the HTTP status matters, a request goes straight to the city with a given token. Time is
 * City.Now, which tests move by hand to reach a birthday or let a code run out. Where answers
 * cannot show enough, the tests query the database itself.
 */
#include <chrono>
#include <thread>

#include "app/api/ops/system/SystemApi.h"
#include "city/handlers/IdServiceVisitor.h"
#include "engine/http/Url.h"
#include "tests/city/PlayerFixture.h"
#include "tests/support/TemporaryFolder.h"

namespace Zorvan {

namespace {

class AccountTest : public testing::Test {
 protected:
  // Goes past the client, so that a test can try a token that has ended, or an empty one, and see
  // the bare status.
  int StatusWith(const std::string& token) {
    return static_cast<int>(City.Town
                                .Handle({.Method = "POST",
                                         .Url = "http://city.test/user/heartbeat",
                                         .Headers = {{"X-Client-Version", "1.0.0"},
                                                     {"Authorization", "Bearer " + token}}})
                                .Status);
  }

  // The code and the state from the service's link travel in the fields that hold a guest's key
  // and password. Only the account type tells the two kinds of login apart.
  UserLoginRequest IdLogin(const Url& link) {
    auto request = TestCity::Client::GuestLogin(link.Parameter("code"), link.Parameter("state"));
    request.AccountType = EnumAccountType::LINE;
    return request;
  }

  TestCity City;
};

TEST_F(AccountTest, GuestSignsInWithTheRightPasswordOnly) {
  auto client = City.NewClient();
  const auto registered = client.Ask(UserApi::UserRegisterPost, {.Uuid = "a", .Password = "secret"});
  EXPECT_EQ(registered.ResponseCode, UserRegisterResponseCode::_0);
  // A key that is taken stays with its first password, and the second attempt gets a code of its
  // own.
  EXPECT_EQ(client.Ask(UserApi::UserRegisterPost, {.Uuid = "a", .Password = "x"}).ResponseCode,
            UserRegisterResponseCode::_1001);

  // A wrong password, an empty one and an unknown key get the same answer, so it does not tell
  // whether the key exists.
  for (const auto& [key, password] : {std::pair("a", "wrong"), {"a", ""}, {"b", "secret"}}) {
    const auto refused =
        client.Ask(UserApi::UserLoginPost, TestCity::Client::GuestLogin(key, password));
    EXPECT_EQ(refused.ResponseCode, UserLoginResponseCode::_1002) << key << password;
    EXPECT_TRUE(refused.Session.empty());
  }
  client.SignIn("a");
  EXPECT_EQ(client.UserId, registered.UserId.Str());
  EXPECT_EQ(client.Ask(UserApi::UserHeartbeatPost).DateTime.ToUtc(), City.Now);
}

TEST_F(AccountTest, TokenEndsAtLogoutAndNoOtherDoes) {
  auto phone = City.NewClient().SignUp("a");
  // A second session of the same account, which must outlast the logout of the first.
  auto tablet = City.NewClient().SignIn("a");
  EXPECT_FALSE(phone.Ask(UserApi::UserLogoutPost).IsIdaasUser);
  EXPECT_EQ(StatusWith(phone.Token), 401);
  EXPECT_EQ(StatusWith(tablet.Token), 200);
  EXPECT_EQ(StatusWith(""), 401);

  EXPECT_EQ(tablet.Ask(UserApi::UserDeletePost).ResponseCode, UserDeleteResponseCode::_0);
  EXPECT_EQ(StatusWith(tablet.Token), 401);
  // Deletion closes the way back too: the right password is now refused with the same code as an
  // unknown key.
  EXPECT_EQ(tablet.Ask(UserApi::UserLoginPost, TestCity::Client::GuestLogin("a", "secret"))
                .ResponseCode,
            UserLoginResponseCode::_1002);
}

TEST_F(AccountTest, NothingSecretIsStoredInTheClear) {
  auto client = City.NewClient().SignUp("a");
  City.Town.Edit([&](Database& db) {
    // A token stored as it is would be found by this query, so a count of 0 shows that the column
    // holds something else.
    EXPECT_EQ(db.Number("SELECT count(*) FROM sessions WHERE token_hash = ?", client.Token), 0);
    EXPECT_EQ(db.Number("SELECT count(*) FROM accounts WHERE password_hash LIKE '%secret%'"), 0);
  });
}

TEST_F(AccountTest, BirthDateIsSetOnceAndChecksTheAge) {
  using Check = UserCheckBirthDateResponseCode;
  using Set = UserSetBirthDateResponseCode;
  auto client = City.NewClient().SignUp("a");
  EXPECT_EQ(client.Ask(UserApi::UserCheckBirthDatePost).ResponseCode, Check::_1602);
  // Dates are numbers in the form yyyymmdd. Among those refused are 0 and -1, 30 February, a 13th
  // month and a day 0 of April.
  for (const int date : {0, 20000230, 19991301, 20260402, 20130400, -1}) {
    EXPECT_EQ(client.Ask(UserApi::UserSetBirthDatePost, {date}).ResponseCode, Set::_1501) << date;
  }
  EXPECT_EQ(client.Ask(UserApi::UserSetBirthDatePost, {20130402}).ResponseCode, Set::_0);
  // Even a valid date is refused once one is set, with a different code from that for a bad date.
  EXPECT_EQ(client.Ask(UserApi::UserSetBirthDatePost, {20000101}).ResponseCode, Set::_1502);
  EXPECT_EQ(client.Ask(UserApi::UserCheckBirthDatePost).ResponseCode, Check::_1603);
  // The birthday begins at midnight in Japan.
  City.Now = DateTime(2026, 4, 1, 14, 59, 0, 0, DateTime::Kind::Utc);
  EXPECT_EQ(client.Ask(UserApi::UserCheckBirthDatePost).ResponseCode, Check::_1603);
  // From 23:59 to midnight in Japan, which is nine hours ahead of UTC. It is now 2 April 2026
  // there, so somebody born on 2 April 2013 turns 13 and the answer changes from _1603 to _0.
  City.Now = City.Now.AddMinutes(1);
  EXPECT_EQ(client.Ask(UserApi::UserCheckBirthDatePost).ResponseCode, Check::_0);
}

TEST_F(AccountTest, IdServiceSignsInWithACodeForOneUse) {
  auto client = City.NewClient();
  const std::string page = client.Ask(UserApi::UserIdaasAuthPost).RedirectUrl.Str();
  const IdServiceVisitor visitor(City.Town, "hana", "flower");
  // A new account is signed in at once.
  EXPECT_TRUE(visitor(page)->Link.starts_with("kelmor://auth/signin?"));
  // The first visit made the account, so this one signs in to it, and a different password for the
  // same name gets no link.
  const auto link = Url::Parse(visitor(page).value().Link);
  EXPECT_EQ(IdServiceVisitor(City.Town, "hana", "guess")(page), std::nullopt);

  auto forged = IdLogin(link);
  // A wrong state is refused but does not use up the code: the same link still works right
  // afterwards, and only then is it spent.
  forged.Password = "another state";
  EXPECT_EQ(client.Ask(UserApi::UserLoginPost, forged).ResponseCode, UserLoginResponseCode::_1005);
  const auto login = client.Ask(UserApi::UserLoginPost, IdLogin(link));
  EXPECT_EQ(login.ResponseCode, UserLoginResponseCode::_0);
  EXPECT_EQ(client.Ask(UserApi::UserLoginPost, IdLogin(link)).ResponseCode,
            UserLoginResponseCode::_1005);

  const auto late = Url::Parse(visitor(page).value().Link);
  // This code was never used, yet after eleven minutes it is refused like a spent one.
  City.Now = City.Now + TimeSpan::FromMinutes(11);
  EXPECT_EQ(client.Ask(UserApi::UserLoginPost, IdLogin(late)).ResponseCode,
            UserLoginResponseCode::_1005);
  // A fresh code leads to the same account as before, so only the code has run out.
  const auto again = client.Ask(UserApi::UserLoginPost, IdLogin(Url::Parse(visitor(page).value().Link)));
  EXPECT_EQ(again.UserId, login.UserId);
}

TEST_F(AccountTest, TheIdOfADeletedAccountIsGoneAndItsNameIsFree) {
  auto client = City.NewClient();
  const std::string page = client.Ask(UserApi::UserIdaasAuthPost).RedirectUrl.Str();
  // Two people who chose the same name with different passwords.
  const IdServiceVisitor visitor(City.Town, "hana", "flower"), namesake(City.Town, "hana", "rose");
  const auto signIn = [&](const IdServiceVisitor& who) {
    return client.Ask(UserApi::UserLoginPost, IdLogin(Url::Parse(who(page).value().Link)));
  };
  const auto login = signIn(visitor);
  // While the first account exists, the name is taken and this password does not fit it.
  EXPECT_EQ(namesake(page), std::nullopt);
  // The deletion has to come from the account itself, so its session is put in by hand. It is
  // cleared afterwards, because the next login starts without one.
  client.Token = login.Session.Str();
  EXPECT_EQ(client.Ask(UserApi::UserDeletePost).ResponseCode, UserDeleteResponseCode::_0);
  client.Token.clear();
  // The free name makes a new account with an id of its own. From then on the first password is
  // the wrong one.
  EXPECT_NE(signIn(namesake).UserId, login.UserId);
  EXPECT_EQ(visitor(page), std::nullopt);
}

TEST_F(AccountTest, GuestKeepsTheAccountWhenLinkingTheIdService) {
  auto guest = City.NewClient().SignUp("a");
  const std::string page = guest.Ask(UserApi::UserIdaasAuthPost).RedirectUrl.Str();
  const IdServiceVisitor visitor(City.Town, "hana", "flower");
  using Code = UserIdaasRegisterResponseCode;
  // Visits the page anew in each call, since a code from an earlier link is already spent.
  const auto linkTo = [&](TestCity::Client& client, const IdServiceVisitor& id) {
    const auto link = Url::Parse(id(page).value().Link);
    return client
        .Ask(UserApi::UserIdaasRegisterPost,
             {EnumAccountType::LINE, link.Parameter("code"), link.Parameter("state")})
        .ResponseCode;
  };
  // The second time the first answer may have been lost.
  for (int i = 0; i < 2; ++i) EXPECT_EQ(linkTo(guest, visitor), Code::_0);
  // An account holds one ID, so a second is refused with _1103. An ID belongs to one account, so
  // another guest who brings it gets _1102.
  EXPECT_EQ(linkTo(guest, IdServiceVisitor(City.Town, "riku", "flower")), Code::_1103);
  auto other = City.NewClient().SignUp("b");
  EXPECT_EQ(linkTo(other, visitor), Code::_1102);
  EXPECT_TRUE(guest.Ask(UserApi::UserLoginPost, TestCity::Client::GuestLogin("a", "secret")).IsIdaasUser);
  // Both ways in now lead to the same account: the guest's password still works, and the ID gives
  // the guest's own user id.
  const auto login = guest.Ask(UserApi::UserLoginPost, IdLogin(Url::Parse(visitor(page).value().Link)));
  EXPECT_EQ(login.UserId.Str(), guest.UserId);
  EXPECT_TRUE(guest.Ask(UserApi::UserLogoutPost).IsIdaasUser);
}

TEST_F(AccountTest, MaintenanceLetsOnlyGameMastersIn) {
  auto player = City.NewClient().SignUp("player");
  auto master = City.NewClient().SignUp("master");
  CityOperator(City.Town).MakeGameMaster(master);
  City.Town.BeginMaintenance("お休み中", "Closed \"today\"");
  // The status is 503 and not 401, since the session itself lives on: the same token works again
  // once maintenance ends, without a new login.
  EXPECT_EQ(StatusWith(player.Token), 503);
  EXPECT_EQ(StatusWith(master.Token), 200);
  EXPECT_EQ(master.Ask(UserApi::UserMaintenanceLoginPost,
                       TestCity::Client::GuestLogin("master", "secret"))
                .ResponseCode,
            UserLoginResponseCode::_0);
  City.Town.EndMaintenance();
  EXPECT_EQ(StatusWith(player.Token), 200);
}

TEST_F(AccountTest, ALoginLeavesTheLanguageThatTheUserHasChosen) {
  auto request = TestCity::Client::GuestLogin("a", "secret");
  request.Language = EnumSupportLanguage::en;
  auto client = City.NewClient().SignUp("a");
  client.Ask(UserApi::UserLoginPost, request);
  // Both kinds of login name English, yet the account stays with the Japanese that it has had
  // since signing up.
  client.Ask(UserApi::UserEasyLoginPost, {"1.0.0", "Android", EnumSupportLanguage::en});
  EXPECT_EQ(client.Ask(UserApi::UserGetLanguagePost).Language, EnumSupportLanguage::ja);
}

TEST_F(AccountTest, FlagsBelongToTheAccount) {
  auto one = City.NewClient().SignUp("one");
  auto two = City.NewClient().SignUp("two");
  one.Ask(SystemApi::SystemFlagSetPost, {{{"terms", "1"}, {"tips", "7"}}});
  // Names only one flag: it must replace that value and leave the other alone.
  one.Ask(SystemApi::SystemFlagSetPost, {{{"terms", "2"}}});
  // The values come back in the order asked for, and a key that was never set is left out, so
  // three keys give two flags.
  const auto flags = one.Ask(SystemApi::SystemFlagGetPost, {{"tips", "terms", "none"}}).Flags;
  ASSERT_EQ(flags.size(), 2u);
  EXPECT_EQ(flags[0].Value, "7");
  EXPECT_EQ(flags[1].Value, "2");
  EXPECT_TRUE(two.Ask(SystemApi::SystemFlagGetPost, {{"tips", "terms"}}).Flags.empty());
}

TEST_F(AccountTest, WhoeverChangesSomethingWaitsWhileTheOperatorEditsAndTheOthersGoOn) {
  const TemporaryFolder folder;
  CityOptions options = City.Town.Options();
  // A database in a file, so that a second connection can open the same one as the city.
  options.DatabasePath = folder / "city.db";
  Zorvan::City town(options);
  TestCity::Client client(town);
  client.SignUp("a");

  Database tool(options.DatabasePath);
  // Stays open until Commit below, and whatever writes has to wait that long.
  Database::Transaction edit(tool);
  std::atomic<int> beats = 0;
  std::vector<std::thread> hearts;
  for (int i = 0; i < 3; ++i) {
    hearts.emplace_back([&] {
      // A heartbeat writes, so it hangs while the edit is open. The count goes up only after the
      // answer, so it tells how many got through.
      client.Ask(UserApi::UserHeartbeatPost);
      ++beats;
    });
  }
  // What the city itself changes waits as well.
  hearts.emplace_back([&] {
    town.Edit([](Database& db) { db.Run("UPDATE accounts SET balance = 5"); });
    ++beats;
  });
  const auto start = std::chrono::steady_clock::now();
  // Reads must be answered during the edit. If they waited too, this loop would never end, as the
  // commit comes after it on the same thread.
  while (std::chrono::steady_clock::now() - start < std::chrono::milliseconds(200)) {
    EXPECT_EQ(client.Ask(UserApi::UserCheckBirthDatePost).ResponseCode,
              UserCheckBirthDateResponseCode::_1602);
  }
  // None of the four writers got through during the edit, and after the commit all of them do.
  EXPECT_EQ(beats, 0);
  edit.Commit();
  for (std::thread& heart : hearts) heart.join();
  EXPECT_EQ(beats, 4);
}

class LeavingTest : public PlayerFixture {};

// A past of this size goes in several pieces.
TEST_F(LeavingTest, WhoLeavesTakesAlongTheirWholePastAndNothingElse) {
  // The one parameter is Riku's id, so "=" counts what belongs to Riku, who stays, and "<>" what
  // belongs to anybody else.
  const auto count = [&](const char* query) {
    std::int64_t number = 0;
    City.Town.Edit([&](Database& db) { number = db.Number(query, Riku.Id); });
    return number;
  };
  for (int i = 0; i < 120; ++i) Operator.AddVisit(Mio, Riku, City.Now);
  // The only visit without Mio in it. It has to outlast the deletion and is the 1 that is counted
  // afterwards.
  Operator.AddVisit(Riku, Riku, City.Now);
  // Taken before the deletion, to show that Riku's items are neither fewer nor more after it.
  const std::int64_t items = count("SELECT count(*) FROM items WHERE character_id = ?");
  EXPECT_EQ(Mio.Ask(UserApi::UserDeletePost).ResponseCode, UserDeleteResponseCode::_0);
  EXPECT_EQ(count("SELECT count(*) FROM visits WHERE visitor_id = ?"), 1);
  EXPECT_EQ(count("SELECT count(*) FROM items WHERE character_id = ?"), items);
  EXPECT_EQ(count("SELECT count(*) FROM items WHERE character_id <> ?"), 0);
  // Official characters remain, so the query leaves them out.
  EXPECT_EQ(count("SELECT count(*) FROM characters WHERE character_id <> ? AND NOT is_official"), 0);
}

}  // namespace

}  // namespace Zorvan
