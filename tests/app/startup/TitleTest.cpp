#include "engine/device/DeviceBrowser.h"
#include "engine/ui/Dropdown.h"
#include "tests/app/startup/CityAppTest.h"

namespace Zorvan {
namespace {

class TitleTest : public CityAppTest {
 protected:
  void ExpectFreshTitle() {
    App().WaitFor("guestLoginButton");
    App().Until([this] { return App().CanPress("guestLoginButton"); }, "the title");
    EXPECT_EQ(App().SceneName(), "Title");
  }
};

TEST_F(TitleTest, WaitsForTheNetwork) {
  Restart([](Device& device) { device.Info.IsNetworkReachable = false; });
  App().WaitFor("guestLoginButton");
  Town.Script().ForgetRequests();
  App().Step(10);
  EXPECT_EQ(Town.Script().Requests().size(), 0u);
  App().Device().Info.IsNetworkReachable = true;
  App().Step(1.1);
  EXPECT_EQ(Asked("/system/masterdata/get"), 1u);
}

TEST_F(TitleTest, AnOldAppIsSentToTheStore) {
  Town.RequireAppVersion("1.0.1");
  App().Tap("guestLoginButton");
  App().WaitForText("アップデート");
  App().Tap("okButton");
  App().Until([this] { return !App().Device().Browser->Opened.empty(); }, "the store");
  EXPECT_EQ(App().Find("tosAgreement"), nullptr);
  Town.RequireAppVersion("1.0.0");
  App().Tap("guestLoginButton");
  App().WaitFor("tosAgreement");
}

TEST_F(TitleTest, MaintenanceIsExplained) {
  App().ArriveAsGuest("ハナ");
  App().Tap("titleButton");
  App().WaitFor("userIdText");
  App().Step(2);
  Town.BeginMaintenance("本日三時まで", "Until three");
  App().Tap("guestLoginButton");
  App().WaitForText("本日三時まで");
  Town.EndMaintenance();
  App().Tap("okButton");
  App().Tap("guestLoginButton");
  App().WaitFor("titleButton");
}

TEST_F(TitleTest, ADeclinedOrFailedDownloadLeadsBackToTheTitle) {
  App().Tap("guestLoginButton");
  App().Agree();
  App().EnterProfile("ハナ");
  App().EnterBirthDate();
  App().WaitForText("ダウンロード容量");
  App().Tap("cancelButton");
  ExpectFreshTitle();

  App().Tap("guestLoginButton");
  App().WaitForText("ダウンロード容量");
  Town.Script().Always("*", CityScript::NoConnection());
  App().Tap("okButton");
  App().WaitForText("ダウンロードに失敗");
  Town.Script().Clear();
  App().Tap("okButton");
  ExpectFreshTitle();
}

TEST_F(TitleTest, TheBackKeyLeavesTheMenuPageByPage) {
  App().Tap("menuButton");
  App().Tap("languageSettingButton");
  App().WaitFor("langSelecter");
  App().PressBack();
  App().WaitFor("newsButton");
  App().PressBack();
  App().WaitFor("guestLoginButton");
  EXPECT_EQ(App().Find("newsButton"), nullptr);
}

TEST_F(TitleTest, TheLanguageChosenHereHoldsAtOnceAndForTheServer) {
  App().ArriveAsGuest("ハナ");
  App().Tap("titleButton");
  App().Tap("menuButton");
  App().Tap("languageSettingButton");
  App().Tap("langSelecter");
  App().WaitForText("English");
  App().Find<Dropdown>("langSelecter")->SetValue(1);
  App().Step(1);
  App().PressBack();
  App().WaitForText("Clear cache");
  App().Tap("closeButton");
  EXPECT_EQ(App().TextOf("guestLoginButton"), "Guest login");
  App().Tap("guestLoginButton");
  App().WaitFor("titleButton");
  EXPECT_EQ(Asked("/user/setLanguage"), 1u);
}

TEST_F(TitleTest, NoticesAndTheCacheAreInTheMenu) {
  App().Tap("menuButton");
  App().Tap("newsButton");
  App().Tap("NewsItem(Clone)");
  App().WaitFor("bodyScroll");
  App().Tap("closeButton");
  App().Step(1);
  App().Tap("closeButton");
  App().Step(1);
  App().Tap("clearCacheButton");
  App().Tap("okButton");
  App().WaitForText("キャッシュクリア完了しました");
}

}  // namespace
}  // namespace Zorvan
