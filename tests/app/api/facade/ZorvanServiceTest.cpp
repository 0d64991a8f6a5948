/*
 * Checks the service status, which tells whether the app is running and new enough, along with the
 * terms version and the help pages. The status is kept between calls: a successful update replaces
 * it and a failed one drops it, and the version and running checks read what was kept.
 */
#include "app/api/facade/ZorvanService.h"

#include "tests/app/api/client/ClientFixture.h"

namespace Zorvan {
namespace {

class ZorvanServiceTest : public ClientFixture {
 protected:
  void HoldLowestVersion(const std::string& platform, const std::string& version) {
    // The iOS entry comes first and asks for version 9, so reading the wrong platform's entry
    // would make the app versions below look too old.
    Serve(R"({"application_running":0,"new":1,"application_version":[{"OS":"iOS","version":"9"},)"
          R"({"OS":")" + platform + R"(","version":")" + version + "\"}]}");
    ASSERT_EQ(Finish(ZorvanService::UpdateServiceStatusAsync()), TaskStatus::Succeeded);
  }
};

TEST_F(ZorvanServiceTest, TellsWhenTheAppIsTooOld) {
  EXPECT_FALSE(ZorvanService::GetNewVersionStatus());
  struct Case {
    const char* App;
    const char* Lowest;
    bool IsTooOld;
  };
  // Parts compare as numbers, so 1.10.0 is newer than 1.9.3. A missing part ranks below 0, which
  // makes 1.4 older than 1.4.0. An unreadable app version counts as too old, while an unreadable
  // lowest version holds nobody back.
  for (const Case& test :
       {Case{"1.4.0", "1.5.0", true}, Case{"1.10.0", "1.9.3", false}, Case{"1.4", "1.4.0", true},
        Case{"1.4.0", "1.4.0", false}, Case{"1.4.0b", "1.4.0", true}, Case{"", "1.4.0", true},
        Case{"2.0.0", "1.x.0", false}}) {
    Phone.Info.AppVersion = test.App;
    HoldLowestVersion("Android", test.Lowest);
    EXPECT_EQ(ZorvanService::GetNewVersionStatus(), test.IsTooOld)
        << test.App << " against " << test.Lowest;
  }
  EXPECT_EQ(Requests[0].Url, "https://static/service/from11000/service_status.json");
  // Platform names match by case, so android is no entry for Android.
  HoldLowestVersion("android", "0");
  EXPECT_TRUE(ZorvanService::GetNewVersionStatus()) << "no entry for the platform";
}

TEST_F(ZorvanServiceTest, AFailedReadForgetsTheStatus) {
  // Before the first read there is no status, and that counts as an error.
  EXPECT_EQ(ZorvanService::RunningStatus(), ZorvanServiceRunningStatus::Error);
  HoldLowestVersion("Android", "1");
  EXPECT_EQ(ZorvanService::RunningStatus(), ZorvanServiceRunningStatus::Running);
  ServeStatus(404);
  EXPECT_EQ(Finish(ZorvanService::UpdateServiceStatusAsync()), TaskStatus::Canceled);
  // Text that isn't JSON fails like the 404 above, and each failure asks one question.
  Serve("no json");
  EXPECT_EQ(Finish(ZorvanService::UpdateServiceStatusAsync()), TaskStatus::Canceled);
  EXPECT_EQ(ZorvanService::RunningStatus(), ZorvanServiceRunningStatus::Error);
  ASSERT_EQ(Dialogs.Questions.size(), 2u);
  EXPECT_EQ(Dialogs.Questions[0].Message, "ネットワーク接続に失敗しました。");
}

TEST_F(ZorvanServiceTest, TermsVersionFailuresReachTheCaller) {
  Serve(R"({"version":"3"})");
  EXPECT_EQ(ResultOf(ZorvanService::GetTermOfServiceVersionAsync()), "3");
  // An empty body fails the task and asks nothing, unlike a failed status read.
  Serve("");
  EXPECT_EQ(Finish(ZorvanService::GetTermOfServiceVersionAsync()), TaskStatus::Failed);
  EXPECT_TRUE(Dialogs.Questions.empty());
}

TEST_F(ZorvanServiceTest, HelpPagesHaveAnAddressBeforeThereIsMasterData) {
  EXPECT_EQ(Finish(ZorvanService::ShowFaqAsync()), TaskStatus::Succeeded);
  EXPECT_EQ(Finish(ZorvanService::ShowContactAsync()), TaskStatus::Succeeded);
  ASSERT_EQ(Dialogs.Pages.size(), 2u);
  for (const std::string& page : Dialogs.Pages) EXPECT_TRUE(page.starts_with("https://")) << page;
}

}  // namespace
}  // namespace Zorvan
