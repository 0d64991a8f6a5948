/*
 * Plays the title screen through starts, logins, failing downloads, the menu and the Expo, always
 * through the buttons and texts that a user meets. Town scripts what the server answers, and the
 * app is stepped until something shows or can be pressed. An answer set with Always stays until it
 * is cleared, while one set with Once is used up, so scripts are placed before the press or
 * restart that needs them. Many tests go through several logins in a row, each resuming where the
 * one before was broken off.
 */
#include <algorithm>
#include <cmath>
#include <filesystem>
#include <set>

#include "app/api/ops/EnumSupportLanguage.h"
#include "app/api/ops/expo/ExpoRecords.h"
#include "app/audio/SoundManager.h"
#include "app/core/PlayerDataManager.h"
#include "app/masterdata/AllMasterdata.h"
#include "app/masterdata/SystemMasterdataGetResponse.h"
#include "app/text/UserLanguage.h"
#include "engine/audio/AudioMixer.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/http/Url.h"
#include "engine/platform/InProject.h"
#include "engine/realtime/transport/MemoryNetwork.h"
#include "engine/store/Database.h"
#include "engine/store/FileStore.h"
#include "engine/window/Screen.h"
#include "tests/support/CityAppTest.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"

namespace Zorvan {
namespace {

class TitleTest : public CityAppTest {
 protected:
  // The button may be there before it can be pressed, so both are awaited. Only then is the
  // scene's name worth asking.
  void ExpectFreshTitle() {
    App().WaitFor("guestLoginButton");
    App().Until([this] { return App().CanPress("guestLoginButton"); }, "the title");
    EXPECT_EQ(App().SceneName(), "Title");
  }
  // For somebody who has seen its tour.
  void RestartDuringTheExpo() {
    // The tables are a copy with the Expo added, sent under the town's own version. They are
    // scripted before the restart because the app asks for them as it starts. Later steps of these
    // tests clear only "*", since clearing everything would take the Expo away too.
    SystemMasterdataGetResponse download;
    AllMasterdata master = Town.Content().Master();
    // The tutorial's area is one that the tables really have.
    const auto area = std::to_string(master.MasterAreas[0].Id);
    master.MasterExpoBasics = {{1, "expo_open_at", "2026/01/01 0:00:00"},
                               {2, "expo_close_at", "2026/12/31 0:00:00"},
                               {3, "expo_tutorial_area", area},
                               {4, "expo_spawn_point", "10401"}};
    Town.Script().Always("/zivazExpo/tutorial/progress/show",
                         CityScript::Json(ZivazExpoTutorialProgressShowResponse{.IsCompleted = true}));
    download.MasterdataVersion = Town.MasterdataVersion();
    download.Data = std::move(master);
    Town.Script().Always("/system/masterdata/get", CityScript::Json(download));
    Restart();
  }
};

TEST_F(TitleTest, WaitsForTheNetwork) {
  Restart([](Device& device) { device.Info.IsNetworkReachable = false; });
  App().WaitFor("guestLoginButton");
  // What was asked while the title came up doesn't count, only what is asked during the ten
  // seconds offline.
  Town.Script().ForgetRequests();
  App().Step(10);
  EXPECT_EQ(Town.Script().Requests().size(), 0u);
  App().Device().Info.IsNetworkReachable = true;
  // A little over a second is enough for the title to notice the network, without any press.
  App().Step(1.1);
  EXPECT_EQ(Asked("/system/masterdata/get"), 1u);
}

TEST_F(TitleTest, AnEnglishDeviceReadsItInEnglishFromTheFirstFrame) {
  Restart([](Device& device) {
    device.Info.Language = SystemLanguage::English;
    // Without a network no tables can arrive, so the first English text must come with the app
    // itself.
    device.Info.IsNetworkReachable = false;
  });
  App().WaitFor("guestLoginButton");
  App().WaitForText("Guest login");
  App().Device().Info.IsNetworkReachable = true;
  App().WaitForText("Guest login");
}

TEST_F(TitleTest, AnOldAppIsSentToTheStore) {
  Town.RequireAppVersion("1.0.1");
  App().Tap("guestLoginButton");
  App().WaitForText("アップデート");
  App().Tap("okButton");
  App().Until([this] { return !App().Device().Browser->Opened.empty(); }, "the store");
  // The login must not go on behind the way to the store. Once the required version is lowered
  // again, the next press gets in without a restart.
  EXPECT_EQ(App().Find("tosAgreement"), nullptr);
  Town.RequireAppVersion("1.0.0");
  App().Tap("guestLoginButton");
  App().WaitFor("tosAgreement");
}

TEST_F(TitleTest, WhoseAppCantReadTheTablesIsToldAtTheirPress) {
  // One area without its fields, a success without data, and a code that is no success: each has
  // to end in the same message and not in a title that stays silent.
  for (const char* answer : {R"({"responseCode":"0","data":{"masterAreas":[{}]}})",
                             R"({"responseCode":"0"})", R"({"responseCode":"1"})"}) {
    SCOPED_TRACE(answer);
    Town.Script().Always("/system/masterdata/get", CityScript::Status(200, answer));
    Restart();
    App().Tap("guestLoginButton");
    App().WaitForText("ログインできませんでした");
    App().Tap("okButton");
    App().Failures.clear();
    // The server is well again but the app isn't restarted, so the next press has to fetch the
    // tables anew.
    Town.Script().Clear();
    App().Tap("guestLoginButton");
    App().WaitFor("tosAgreement");
  }
}

TEST_F(TitleTest, MaintenanceIsExplained) {
  App().ArriveAsGuest("ハナ");
  App().GoToTitle();
  App().WaitFor("userIdText");
  // Maintenance begins only when the title is at rest, so that the press is what meets it.
  AwaitRest(App());
  Town.BeginMaintenance("本日三時まで", "Until three");
  App().Tap("guestLoginButton");
  App().WaitForText("本日三時まで");
  Town.EndMaintenance();
  App().Tap("okButton");
  App().Tap("guestLoginButton");
  App().WaitForHome();
}

TEST_F(TitleTest, WhoComesDuringMaintenanceReadsOnlyOfThat) {
  Town.BeginMaintenance("本日三時まで", "Until three");
  Restart();
  App().Tap("guestLoginButton");
  App().WaitForText("本日三時まで");
  // The tables can't be had either, which alone would bring up this message. It must not come on
  // top of the other.
  EXPECT_FALSE(App().IsTextShown("ログインできませんでした"));
  Town.EndMaintenance();
  App().Tap("okButton");
  App().Tap("guestLoginButton");
  App().WaitFor("tosAgreement");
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
  // The agreement, name and birth date are kept from the first attempt, so the second goes
  // straight to the question about the download.
  App().WaitForText("ダウンロード容量");
  // The line is cut only now that the question is on the screen, so it is the download that fails
  // and nothing before it.
  Town.Script().Always("*", CityScript::NoConnection());
  App().Tap("okButton");
  App().WaitForText("ダウンロードに失敗");
  Town.Script().Clear();
  App().Tap("okButton");
  ExpectFreshTitle();
}

TEST_F(TitleTest, OfTwoButtonsTappedTogetherOnlyTheFirstActs) {
  App().WaitFor("guestLoginButton");
  AwaitRest(App());
  // No step lies between the three presses. The menu would show its news button and the login
  // would call the server, and neither may happen.
  for (const char* button : {"guestLoginButton", "loginButton", "menuButton"}) App().Press(button);
  App().WaitFor("tosAgreement");
  App().WaitUntilReady("cancelButton");
  EXPECT_EQ(App().Find("newsButton"), nullptr);
  EXPECT_EQ(Asked("/user/idaasAuth"), 0u);
}

// Else they press again and again, and nothing happens.
TEST_F(TitleTest, WhoIsOnTheWayInIsNeverShownAnIdleTitle) {
  App().ArriveAsGuest("ハナ");
  App().GoToTitle();
  App().WaitUntilReady("guestLoginButton");
  // Every answer takes half a second, which stretches the gaps between calls in which the title
  // might lie open.
  Town.Script().Always("*", CityScript::Late(0.5));
  App().Tap("guestLoginButton");
  // The watch starts once the button is covered, or the moment before the first call would count
  // as well.
  App().Until([this] { return !App().CanPress("guestLoginButton"); }, "the first call");
  std::set<std::string> uncovered;
  // Notes the path of the latest request whenever the button can be pressed. A failure then names
  // the call after which the title lay open.
  const auto look = [&] {
    if (App().CanPress("guestLoginButton"))
      uncovered.insert(Url::Parse(Town.Script().Requests().back().Url).Path);
    return App().SceneName() != "Title";
  };
  App().Until(look, "the own room");
  EXPECT_EQ(uncovered, std::set<std::string>());
}

// As when the city has something new.
TEST_F(TitleTest, ATitleThatComesAnewEndsTheLoginThatWasOnItsWay) {
  App().Tap("guestLoginButton");
  App().Agree();
  App().EnterProfile("ハナ");
  App().WaitFor("inputButton");
  App().GoToTitle();
  ExpectFreshTitle();

  App().Tap("guestLoginButton");
  App().Tap("inputButton");
  App().Tap("finishButton");
  App().Tap("okButton");
  App().WaitForText("変更はできません");
  App().GoToTitle();
  ExpectFreshTitle();

  App().Tap("guestLoginButton");
  // The birth date wasn't confirmed in the round before, so it is asked for again.
  App().EnterBirthDate();
  App().WaitForText("ダウンロード容量");
  // Half a minute is far longer than the steps below, so the download is surely still running when
  // the title comes.
  Town.Script().Always("*", CityScript::Late(30));
  App().Tap("okButton");
  App().WaitFor("ProgressDialog(Clone)");
  App().GoToTitle();
  Town.Script().Clear();
  App().Step(1);
  ExpectFreshTitle();

  // The download is there at once, but its dialog takes a moment to close.
  App().Tap("guestLoginButton");
  App().WaitForText("ダウンロード容量");
  AwaitRest(App());
  App().Press("okButton");
  App().GoToTitle();
  // Three seconds in which the old login could still go on, if it hadn't been ended.
  App().Step(3);
  ExpectFreshTitle();
}

TEST_F(TitleTest, NobodySignsInBeforeTheCatalogueIsThere) {
  const std::string catalogue = "/assets/builds/Default/Android/catalog_1.0.0.json";
  // The last four letters are exchanged, so catalog_1.0.0.json gives catalog_1.0.0.hash. Only one
  // of the two is missing in each round, which shows that either alone holds up the login.
  for (const std::string& file : {catalogue, catalogue.substr(0, catalogue.size() - 4) + "hash"}) {
    Town.Script().Always(file, CityScript::Status(404));
    Restart();
    App().Tap("guestLoginButton");
    App().WaitForText("通信エラー");
    App().Failures.clear();
    App().Tap("okButton");
    Town.Script().Clear();
  }
  UserLanguage().Set(SystemLanguage::English);
  EXPECT_TRUE(App().IsTextShown("Guest login"));
  UserLanguage().Set(SystemLanguage::Japanese);

  // The catalogue takes twenty seconds. After ten the agreement must not be there yet, and then it
  // comes without another press.
  Town.Script().Once(catalogue, CityScript::Late(20));
  App().Tap("guestLoginButton");
  App().Step(10);
  EXPECT_EQ(App().Find("tosAgreement"), nullptr);
  App().WaitFor("tosAgreement");
}

TEST_F(TitleTest, MusicPlaysUntilTheUserLeaves) {
  // Mixes a stretch of 48'000 samples and takes a single one that isn't zero as sound.
  const auto isHeard = [] {
    std::vector<float> samples(48'000);
    Platform::Current().Audio().Mix(samples);
    return std::ranges::any_of(samples, [](float sample) { return sample != 0; });
  };
  App().Until([&] { return App().CanPress("guestLoginButton") && isHeard(); }, "the music");
  App().ArriveAsGuest("ハナ");
  App().Step(2);
  // Two seconds after the arrival the title's music must have given way to that of the own room.
  EXPECT_EQ(SoundManager::Current().Bgm().CurrentKey(), "bgm/0039_BGM_My_room.mp3");
}

TEST_F(TitleTest, APressIsNotHeardWhenItsSoundHasBeenDownloadedLongAfter) {
  for (const auto& file : std::filesystem::directory_iterator(InBundles("/Default/Android"))) {
    const std::string name = file.path().filename();
    if (!name.starts_with("Basics_")) continue;
    // These bundles come ten seconds late, so that the sound of the press arrives long after the
    // press itself.
    Town.Script().Always("/assets/builds/Default/Android/" + name, CityScript::Late(10));
  }
  Restart();
  // The music would be heard in the output too and hide what is looked for.
  SoundManager::Current().BgmSettings.IsOn.Set(false);
  App().Tap("guestLoginButton");
  App().WaitUntilReady("tosAgreement/linkTrigger");
  App().Step(2);
  // Shared with the listener, which may outlive the locals of this test.
  const auto isHeard = std::make_shared<bool>(false);
  Platform::Current().Audio().Output().Add([isHeard](std::span<const float> block) {
    *isHeard |= std::ranges::any_of(block, [](float sample) { return std::abs(sample) > 0.001f; });
  });
  // The listener joins at least two seconds after the press, so ten more reach beyond the delayed
  // download.
  App().Step(10);
  EXPECT_FALSE(*isHeard);
}

TEST_F(TitleTest, TheExpoComesFirstWhileItIsOpen) {
  RestartDuringTheExpo();
  App().Tap("guestLoginButton");
  App().Agree();
  App().EnterProfile("ハナ");
  App().EnterBirthDate();
  App().Download();
  App().Step(3);
  // What the area needs besides.
  App().WaitForText("に入ります。");
  Town.Script().Always("*", CityScript::NoConnection());
  App().Tap("okButton");
  App().WaitForText("ダウンロードに失敗");
  // The message stays although the line is back, and waits for its button.
  Town.Script().Clear("*");
  App().WaitForText("ダウンロードに失敗");
  App().Tap("okButton");
  ExpectFreshTitle();

  // Without room for it one gets home all the same.
  Platform::Current().Cache().SetFreeMegabytes(1);
  // With one megabyte free the area doesn't fit. The login then passes over the Expo rather than
  // stopping at it.
  App().Tap("guestLoginButton");
  App().WaitForHome();
  Platform::Current().Cache().SetFreeMegabytes(std::nullopt);
  App().GoToTitle();

  // A download that goes on leads nobody away from the title that came anew meanwhile.
  App().Tap("guestLoginButton");
  App().WaitForText("に入ります。");
  Town.Script().Always("*", CityScript::Late(8));
  App().Tap("okButton");
  App().Step(0.5);
  Town.Script().Clear("*");
  App().GoToTitle();
  // Fifteen seconds outlast the delay of eight, so a download still on its way has ended by the
  // time the title is checked.
  App().Step(15);
  ExpectFreshTitle();

  App().Tap("guestLoginButton");
  App().Until([] { return PlayerDataManager::Current().CurrentAreaId() == 104; }, "the Expo");
}

TEST_F(TitleTest, APerformerWhoseAppEndedOnAirIsToldBehindTheTitle) {
  // The account has to exist before its rank can be set, and the restart comes last so that the
  // next login finds both the rank and the Expo.
  App().ArriveAsGuest("ハナ");
  Town.Edit([](Database& db) { db.Run("UPDATE accounts SET liver_rank = 1"); });
  Town.Script().Once("/liver/stream/forceEnd", CityScript::Status(200, R"({"responseCode":"0"})"));
  RestartDuringTheExpo();
  App().Tap("guestLoginButton");
  App().WaitForText("に入ります。");
  // The Expo is declined first. The message about the stream then appears in the own room.
  App().Tap("cancelButton");
  App().WaitForText("LIVEが終了しました");
  EXPECT_EQ(App().SceneName(), "MyRoom");
}

TEST_F(TitleTest, WhoCantEnterTheExpoArrivesAtHome) {
  RestartDuringTheExpo();
  App().Tap("guestLoginButton");
  App().Agree();
  App().EnterProfile("ハナ");
  App().EnterBirthDate();
  App().Download();
  App().WaitForText("に入ります。");
  // Cut only after the download, while the town's answers stay as they are. So it is entering the
  // area that fails.
  MemoryNetwork::Current().Weather().IsCut = true;
  App().Tap("okButton");
  App().WaitForText("通信が不安定");
  App().Tap("okButton");
  App().WaitForHome();
}

// Each press of the key closes one page: the language page gives way to the menu, and the menu to
// the title.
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
  App().GoToTitle();
  App().Tap("menuButton");
  App().Tap("languageSettingButton");
  App().Tap("langSelecter");
  App().Tap("English");
  App().Tap("backButton");
  // The open menu has changed its language already, without a restart or a login.
  App().WaitForText("Clear cache");
  App().Tap("closeButton");
  App().WaitForText("Guest login");
  App().Tap("guestLoginButton");
  App().WaitForHome();
  // The choice was made on the title, and by the time of arrival the server has been told exactly
  // once.
  EXPECT_EQ(Asked("/user/setLanguage"), 1u);
}

TEST_F(TitleTest, OfTwoLanguagesChosenOnABadLineTheServerKeepsTheLast) {
  App().ArriveAsGuest("ハナ");
  for (const char* control :
       {MenuButton, "SideMenuSettingButton/button", "environmentButton", "langSettingButton"})
    App().Tap(control);
  // Three calls fail, each a second after it was made, so the first choice is still under way when
  // the second is made. A late repeat of the first must not overwrite the second.
  CityScript::Answer late = CityScript::NoConnection();
  late.DelaySeconds = 1;
  for (int attempt = 0; attempt < 3; ++attempt) Town.Script().Once("/user/setLanguage", late);
  for (const char* language : {"English", "日本語"}) {
    App().Tap("langSelecter");
    App().Tap(language);
  }
  App().Step(5);
  // Whether a dialog asks to try again depends on how the calls fell, so both cases are allowed.
  if (App().Find("OkCancelDialog(Clone)")) App().Tap("OkCancelDialog(Clone)/okButton");
  AwaitRest(App());
  Town.Edit([](Database& db) {
    // Only the account that has a character counts, which is the guest's.
    EXPECT_EQ(db.Number("SELECT language FROM accounts WHERE character_id IS NOT NULL"),
              static_cast<int>(EnumSupportLanguage::ja));
  });
}

TEST_F(TitleTest, ALowWindowScrollsTheProfileForm) {
  App().Tap("guestLoginButton");
  App().Agree();
  App().WaitFor("userName");
  // The window shrinks while the form is open, so the form has to fit itself anew. The button
  // below is reached after dragging the form by one of its titles.
  Screen::Current().Resize(1280, 720);
  App().Type("userName", "ハナ");
  App().Drag("userNameTitleText", {0, 500});
  App().Step(0.5);
  App().Tap("createUser/okButton");
  App().WaitFor("confirmUser");
}

TEST_F(TitleTest, NoticesAndTheCacheAreInTheMenu) {
  App().Tap("menuButton");
  App().Tap("newsButton");
  App().Tap("NewsScrollItem(Clone)/button");
  App().WaitForText("広場を歩いて");
  App().Tap("closeButton");
  // The news must have finished closing, or the key might still meet it instead of the page
  // beneath.
  AwaitRest(App());
  App().PressBack();
  App().Tap("clearCacheButton");
  App().Tap("okButton");
  App().WaitForText("キャッシュクリア完了しました");
}

}  // namespace
}  // namespace Zorvan
