/*
 * Runs the client's calls against a test city that stands in for the server, once connected in
 * memory and once over HTTP. Each test signs up a guest through the fixture, then changes the city
 * or scripts replies for a path, and reads the outcome from the task's status, the recorded
 * dialogs and the requests the city has seen. Maintenance and the required app version reach the
 * client only through UpdateServiceStatusAsync, so the tests call it where they need either.
 */
#include "app/api/facade/ZorvanService.h"
#include "app/api/ops/information/InformationApi.h"
#include "app/api/ops/system/SystemApi.h"
#include "tests/app/api/CityFixture.h"

namespace Zorvan {
namespace {

using CityConnectionTest = CityFixture;

TEST_P(CityConnectionTest, AGuestComesAndGoes) {
  EXPECT_EQ(Finish(ZorvanService::UpdateServiceStatusAsync()), TaskStatus::Succeeded);
  EXPECT_FALSE(ZorvanService::GetNewVersionStatus());
  const String userId = SignUp("hana");
  EXPECT_EQ(Phone.CrashReports->UserId, userId.Str());
  EXPECT_EQ(State.Time.ToUtc(), City.Now);

  EXPECT_EQ(ResultOf(Client->RequestUserCheckExists({userId}))[0].IsExists, true);
  EXPECT_TRUE(ResultOf(Client->RequestSetBirthDate("20000131")));
  EXPECT_EQ(ResultOf(Client->RequestCheckBirthDate()), UserCheckBirthDateResponseCode::_0);
  Finish(Client->RequestSystemFlagSet(SystemFlagData{.Label = "terms", .Value = "3"}));
  // Emptied so that the value checked below can only have come back with the server's answer.
  State.Flags.clear();
  EXPECT_EQ(ResultOf(Client->RequestSystemFlagGet({"terms"}))[0].Value, "3");
  EXPECT_EQ(State.Flags["terms"], "3");
  EXPECT_GT(ResultOf(Client->RequestMasterDataAsync()).MasterdataVersion, 0);

  EXPECT_EQ(Finish(Client->RequestLogout()), TaskStatus::Succeeded);
  // Once logged out, the call ends as canceled, and the empty question list at the end shows that
  // no dialog was opened for it.
  EXPECT_EQ(Finish(Client->RequestIsLiver()), TaskStatus::Canceled);
  EXPECT_FALSE(ResultOf(Client->RequestEasyLogin(nullptr)));
  EXPECT_TRUE(Dialogs.Questions.empty());
}

TEST_P(CityConnectionTest, TheUserIsAskedAfterThreeAttempts) {
  SignUp("hana");
  const char* path = "/user/isLiver";
  // Two failures leave one of the three attempts, which the city answers normally, so nobody is
  // asked.
  Script().Once(path, CityScript::NoConnection());
  Script().Once(path, CityScript::Status(502));
  EXPECT_EQ(Finish(Client->RequestIsLiver()), TaskStatus::Succeeded);
  EXPECT_TRUE(Dialogs.Questions.empty());

  // Three failures use up a whole round, and the question appears before any fourth request.
  for (int i = 0; i < 3; ++i) Script().Once(path, CityScript::NoConnection());
  const auto isLiver = Client->RequestIsLiver();
  StepUntil([&] { return !Dialogs.Questions.empty(); });
  EXPECT_TRUE(Shield->IsActive() && Loading->IsActive());
  Answer(true);
  EXPECT_EQ(Finish(isLiver), TaskStatus::Succeeded);
  // The first call took 3 requests, two failures and a success; the second took 4, three failures
  // and the one after the user's answer.
  EXPECT_EQ(Script().Requests(path).size(), 3u + 4u);
  Frames(5);
  EXPECT_FALSE(Shield->IsActive() || Loading->IsActive());
  EXPECT_EQ(Dialogs.Questions.size(), 1u);
}

TEST_P(CityConnectionTest, RefusalsShowTheirCode) {
  SignUp("hana");
  // The key is already registered. The server's refusal cancels the call and is shown with its
  // code, but unlike an HTTP error it leaves the access token in place.
  EXPECT_EQ(Finish(Client->RequestRegister("hana", "other")), TaskStatus::Canceled);
  EXPECT_EQ(Dialogs.Questions.at(0).Message,
            "ネットワーク接続に失敗しました。\nErrorCode: B5FF89E4:1001");
  Answer(true);
  EXPECT_EQ(ApiManager::Settings().AccessToken.size(), 64u) << "still signed in";
}

TEST_P(CityConnectionTest, MaintenanceEndsTheVisit) {
  SignUp("hana");
  Finish(ZorvanService::UpdateServiceStatusAsync());
  City.Town.BeginMaintenance("お休み中", "Closed \"today\"");
  EXPECT_EQ(Finish(Client->RequestIsLiver()), TaskStatus::Canceled);
  EXPECT_EQ(Dialogs.Questions.at(0).Message, "メンテナンス中です。\nタイトル画面に戻ります。");
  Answer(true);
  EXPECT_EQ(Dialogs.WentToTitle, 1);

  // At the title the city's own notice is shown instead of the question, here in English because
  // Japanese is off.
  Dialogs.AtTitle = true;
  State.Japanese = false;
  Script().ForgetRequests();
  const auto login =
      Client->RequestLogin(true, EnumAccountType::DEFAULT, "hana", "secret", nullptr);
  EXPECT_EQ(Finish(login), TaskStatus::Canceled);
  StepUntil([&] { return !Dialogs.Notices.empty(); });
  EXPECT_EQ(Dialogs.Notices, std::vector<std::string>{"Closed \"today\""});
  EXPECT_EQ(Script().Requests("/user/maintenanceLogin").size(), 1u);
}

TEST_P(CityConnectionTest, OldMasterDataAndOldAppsAreFound) {
  SignUp("hana");
  State.MasterVersion = City.Town.MasterdataVersion();
  EXPECT_EQ(Finish(Client->RequestIsLiver()), TaskStatus::Succeeded);
  // One above the held version is enough to count as newer. The call itself still succeeds; only
  // the dialog tells of the change.
  City.Town.PublishMasterdataVersion(*State.MasterVersion + 1);
  EXPECT_EQ(Finish(Client->RequestIsLiver()), TaskStatus::Succeeded);
  EXPECT_EQ(Dialogs.Questions.at(0).Message,
            "ゲーム内データが更新されました。\nタイトル画面に戻ります。");

  City.Town.RequireAppVersion("99.0.0");
  Finish(ZorvanService::UpdateServiceStatusAsync());
  EXPECT_TRUE(ZorvanService::GetNewVersionStatus());
}

BOTH_WAYS(CityConnectionTest);

}  // namespace
}  // namespace Zorvan
