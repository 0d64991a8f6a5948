/*
 * Walks through the settings popup as a player does and checks what each row leaves behind in the
 * app, its stores and the city's database. Open goes through the side menu to the popup and on to
 * the rows it is given. The tests cover the way back, drawing and sound, the purchase history,
 * logout and deletion, the keyboard, web pages, tools and the layout. Many leave the scene or
 * restart the app before they look again, to tell a lasting change from one that is merely shown.
 */
#include "app/api/facade/NetworkClientAccount.h"
#include "app/api/ops/npc/NpcRecords.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "app/text/UserLanguage.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/settings/SettingPopupWindow.h"
#include "app/ui/settings/quality/QualityManager.h"
#include "app/ui/unused/DataTakeoverUI.h"
#include "app/user/NPCFlags.h"
#include "app/user/SignedIn.h"
#include "app/user/UserPrefs.h"
#include "app/user/UserSettings.h"
#include "engine/assets/TemplateNode.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceBrowser.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/render/Camera.h"
#include "engine/render/PostVolume.h"
#include "engine/render/RenderSettings.h"
#include "engine/store/FileStore.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Slider.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tests/support/LayoutCheck.h"
#include "tour/ScreenRest.h"

namespace Zorvan {

namespace {

class SettingsTest : public GlobalUiTest {
 protected:
  // The rows are pressed in order, so each must be found on the page that the one before it
  // opened.
  void Open(std::initializer_list<const char*> rows = {}) {
    Use(MenuButton);
    Use("SideMenuSettingButton/button");
    for (const char* row : rows) Use(row);
  }
  static SettingPopupWindow* Popup() {
    return MainSystem::Instance()->Dialog->Find<SettingPopupWindow>();
  }
  // Edit hands the database to a callback, so the count comes out by reference.
  int Accounts() {
    int count = 0;
    Town.Edit(
        [&](Database& db) { count = static_cast<int>(db.All("SELECT id FROM accounts").size()); });
    return count;
  }
};

TEST_F(SettingsTest, TheBackKeyLeadsOutOneStepAtATime) {
  Open({"licenseButton"});
  Back();
  Use("playingButton");
  Use("tutorialButton1");
  App().WaitFor("rightButton");
  // Leaves the tutorial's pictures but not the list, whose third button can be pressed again.
  Back();
  EXPECT_TRUE(App().CanPress("tutorialButton3"));
  Back();
  Use("environmentButton");
  Use("volumeButton");
  // Two pages deep, then one step back per turn: the environment page, the first page, the side
  // menu and the bare scene. The control pressable at each step shows that exactly one level was
  // closed.
  for (const char* next :
       {"volumeButton", "environmentButton", "SideMenuSettingButton/button", MenuButton}) {
    Back();
    EXPECT_TRUE(App().CanPress(next)) << next;
  }
}

TEST_F(SettingsTest, APageThatCantBeReadLeavesTheOthers) {
  // A reference into the shared table, so swapping the maker changes what the popup calls. The
  // real one is kept to be put back before the page is opened again.
  auto& makeVolume = SettingExtensions::Current().Pages["VolumeController"];
  const auto makePage = std::exchange(makeVolume, [](auto...) -> SettingExtensions::Page {
    throw TemplateError("the template is lost");
  });
  Open({"environmentButton", "volumeButton"});
  EXPECT_EQ(std::exchange(App().Failures, {}).size(), 1u);
  Use("OkCancelDialog(Clone)/okButton");
  Use("qualityButton");
  Back();
  makeVolume = makePage;
  // The page that failed before is built now, so the failure was not remembered.
  Use("volumeButton");
  EXPECT_TRUE(App().Find("sliderMicOn"));
}

TEST_F(SettingsTest, EachQualityRowChangesHowTheWorldIsDrawnAndTheNextSceneToo) {
  // Runs at each visit and makes a new camera and a new volume, so the choices have to be applied
  // again to objects that never saw them change.
  const auto addWorld = [] {
    SceneObject* eye = SceneObject::Create("eye");
    eye->Tag = Camera::MainTag;
    eye->Add<Camera>();
    eye->Add<PostVolume>();
    eye->Add<BareScene>();
  };
  App().GetApp().Scenes().Register("World", addWorld);
  Enter("World");
  const RenderSettings& render = RenderSettings::Current();
  EXPECT_EQ(render.TargetFrameRate, 30);
  // The default draws 1280 of 1920 pixels across, about 0.667. SD below draws 854, about 0.445.
  EXPECT_NEAR(render.RenderScale, 1280 / 1920., 0.001);
  bool isSimple = false, hasLipSync = false;
  QualityManager::Current().SimplifySetting.IsOnObservable().Subscribe(
      [&](bool on) { isSimple = on; });
  QualityManager::Current().LipSyncSetting.IsOnObservable().Subscribe(
      [&](bool on) { hasLipSync = on; });
  // It began as false and nobody touched the setting, so subscribing alone delivered the current
  // value.
  EXPECT_TRUE(hasLipSync);

  Open({"environmentButton", "qualityButton", "itemHDR/buttonHelp"});
  EXPECT_TRUE(App().Find("popupInfo"));
  // One press turns simple mode on and the other four toggles off. Going on to them also closes
  // the help that is still open.
  for (const char* control :
       {"itemSimplify/toggle", "itemFXAA/toggle", "itemVisualEffect/toggle", "itemHDR/toggle",
        "itemLipSync/toggle", "itemFPS/dropdown", "60", "itemResolution/dropdown", "SD"}) {
    Use(control);
  }
  EXPECT_FALSE(App().Find("popupInfo"));
  EXPECT_TRUE(isSimple && !hasLipSync);

  // The first round checks the world that was there during the choice, the second a newly built
  // one.
  for (int visit = 0; visit < 2; ++visit) {
    EXPECT_EQ(Camera::Main()->Antialiasing, Antialiasing::None);
    EXPECT_FALSE(PostVolume::First()->Bloom->IsActive || render.SupportsHdr);
    EXPECT_EQ(render.TargetFrameRate, 60);
    EXPECT_NEAR(render.RenderScale, 854 / 1920., 0.001);
    Enter("Elsewhere");
    Enter("World");
  }
}

TEST_F(SettingsTest, AChannelKeepsItsLevelWhileOffAndTheMicrophoneTestIsUndone) {
  SoundManager& sound = SoundManager::Current();
  Open({"environmentButton", "volumeButton", "bgmSliderUnit/levelSlider",
        "bgmSliderUnit/muteToggle"});
  const auto* slider = App().Find<Slider>("bgmSliderUnit/levelSlider");
  // While the channel is off the slider reads 0 and takes no input. That 0 is not stored: the
  // level is back with the toggle.
  EXPECT_FALSE(sound.BgmSettings.IsOn.Value() || slider->IsInteractable());
  EXPECT_EQ(slider->Value(), 0);
  Use("bgmSliderUnit/muteToggle");
  EXPECT_NEAR(slider->Value(), 0.5, 0.01);

  Use("testButtonMicOn");
  EXPECT_FALSE(sound.VolumeAdjustmentSetting.IsMicMute.Value());
  // The microphone test is still running when the scene is left, and leaving must mute the
  // microphone again.
  Enter("Elsewhere");
  EXPECT_TRUE(sound.VolumeAdjustmentSetting.IsMicMute.Value());

  Restart();
  // Asked for anew, as the reference from the start of the test belongs to the app before the
  // restart.
  EXPECT_NEAR(SoundManager::Current().BgmSettings.Volume.Value(), 0.5, 0.01);
}

TEST_F(SettingsTest, TheHistoryIsFetchedEachTimeAndTellsGainsFromSpending) {
  // Without any rows the page shows its message for an empty history. The rows added later appear
  // only if the page fetches again.
  Town.Edit([](Database& db) { db.Run("DELETE FROM currency_history"); });
  Open({"purchaseHistoryButton"});
  App().WaitForText("課金履歴はありません");
  Back();
  Town.Edit([](Database& db) {
    // Joined without a condition, so each account gets the three entries: 500 gained, then 30 and
    // 120 spent. The other two values are the package and the count.
    db.Run(
        "INSERT INTO currency_history (account_id, amount, package_id, reason, count, created_at) "
        "SELECT id, column1, column2, 'x', column3, last_seen FROM accounts, "
        "(VALUES (500, 1, 2), (-30, 0, 3), (-120, 1, 1))");
  });
  Use("purchaseHistoryButton");
  App().WaitForText("エル購入");
  const std::string today = TestCityTime.ToLocal().Format("yyyy/MM/dd");
  for (const std::string& text : {"+500", "フィール", "-30", "購入数：3", "-120", today.c_str()}) {
    EXPECT_TRUE(App().IsTextShown(text)) << text;
  }
  // The gain has a count of 2 that must not appear, while the spending of 30 shows its 3.
  EXPECT_FALSE(App().IsTextShown("購入数：2") || App().IsTextShown("課金履歴はありません"));
  // The empty history asks for no packages, and the filled one asks once for its entries together.
  EXPECT_EQ(Asked("/shop/getPackagesByIds"), 1u);
}

TEST_F(SettingsTest, LogoutWipesTheUserAndKeepsTheDownloads) {
  // Two stores with different fates: logout clears the data and keeps the cache, so downloads
  // needn't be fetched again.
  Platform::Current().Data().Write("album/1.png", "picture");
  Platform::Current().Cache().Write("kept", "bundle");
  UserSettings::Current().IsStealthState.Set(true);
  UserSettings::Current().IsAllNotification.Set(false);
  // The detour through English makes Japanese the user's own choice. The device is then set to
  // English, so Japanese after the logout can't come from there.
  UserLanguage().Set(SystemLanguage::English);
  UserLanguage().Set(SystemLanguage::Japanese);
  App().Device().Info.Language = SystemLanguage::English;
  for (const char* performer : {"mio", "riku"}) UserSettings::Current().EnableNotification(performer);
  QualityManager::Current().FPSSetting.SetValue(1);
  SoundManager::Current().BgmSettings.IsOn.Set(false);
  SoundManager::Current().VolumeAdjustmentSetting.MicOffVolumeRate.Set(0.1f);
  NPCFlags::Update({{.FlagName = "met", .Value = 1}});
  DeviceTray& tray = *App().Device().Tray;
  tray.Schedule({.Title = "A friend request"});
  // Puts the notice on display, so that an empty tray later means it was taken down.
  tray.ShowScheduled();

  Open({"logoutButton"});
  App().WaitForText("戻れません");
  Use("cancelButton");
  // Cancelling asks the city for nothing; the first attempt ends in the dialog.
  EXPECT_EQ(Asked("/user/logout"), 0u);
  Use("logoutButton");
  App().Tap("okButton");
  App().WaitFor("guestLoginButton");

  EXPECT_FALSE(Platform::Current().Data().Exists("album/1.png"));
  EXPECT_TRUE(Platform::Current().Cache().Exists("kept"));
  // Checks the stored key and the value in memory, as either could outlive the other.
  EXPECT_FALSE(Prefs::IsStealthState.Exists() || UserSettings::Current().IsStealthState.Value());
  EXPECT_FALSE(UserSettings::Current().GetEnabledNotification("mio"));
  EXPECT_EQ(RenderSettings::Current().TargetFrameRate, 30);
  EXPECT_TRUE(SoundManager::Current().BgmSettings.IsOn.Value());
  EXPECT_EQ(SoundManager::Current().VolumeAdjustmentRate.Value(), 0.5f);
  EXPECT_FALSE(SignedIn::User().HasGuestAuthData());
  EXPECT_TRUE(UserSettings::Current().IsAllNotification.Value());
  EXPECT_EQ(NPCFlags::GetFlagValue("met"), 0);
  EXPECT_TRUE(tray.Shown.empty());
  // Who reads the device's own language doesn't find the way back so easily.
  EXPECT_TRUE(App().IsTextShown("ゲストログイン"));
  EXPECT_FALSE(App().Find(MenuButton) || App().Find("moveStick"));
}

TEST_F(SettingsTest, WhatTheCityRefusesMeanwhileDisturbsNoLogout) {
  // The answer to the logout is held back by 3, those to two other requests by 1 and 6. One
  // refusal thus arrives while the logout is still waiting and one after it is over.
  Town.Script().Once("/user/logout", CityScript::Late(3));
  for (const double seconds : {1, 6}) {
    Town.Script().Once("/user/isLiver", CityScript::Late(seconds));
  }
  Open({"logoutButton"});
  App().Tap("okButton");
  // The city drops the session before its late answer is out. Requests sent in that gap come from
  // a user it no longer knows.
  const auto isOver = [&] {
    bool isOver = false;
    Town.Edit([&](Database& db) { isOver = db.All("SELECT * FROM sessions").empty(); });
    return isOver;
  };
  App().Until(isOver, "the end of the session");
  for (int i = 0; i < 2; ++i) NetworkClientAccount::Current().RequestIsLiver().Forget();
  App().WaitFor("guestLoginButton");
  EXPECT_FALSE(SignedIn::User().HasGuestAuthData());
  // Waits past the later refusal: 3 for the logout and 5 here make 8, more than its 6.
  App().Step(5);
  EXPECT_FALSE(MainSystem::Instance()->Dialog->IsOpenDialog());
}

TEST_F(SettingsTest, ARefusedDeletionWipesNothingAndLeavesTheRowsAlive) {
  const int accounts = Accounts();
  // The refusal comes with status 200 and a code in the body, so success can't be told from the
  // status. It is scripted once; the second attempt reaches the city.
  Town.Script().Once("/user/delete", CityScript::Status(200, R"({"responseCode":"1201"})"));
  Open({"accountDeleteButton", "okButton", "okButton"});
  EXPECT_TRUE(SignedIn::User().HasGuestAuthData());
  EXPECT_EQ(Accounts(), accounts);

  // Pressed in the same popup without reopening it, which shows that the refusal left the row
  // usable.
  Use("accountDeleteButton");
  Use("okButton");
  App().WaitForText("アカウントを削除しました");
  EXPECT_EQ(Accounts(), accounts - 1);
  // The app may be closed here.
  EXPECT_FALSE(SignedIn::User().HasGuestAuthData());
  App().Tap("okButton");
  App().WaitFor("guestLoginButton");
}

TEST_F(SettingsTest, TheKeyboardReachesTheLastRowInAWideWindow) {
  Screen::Current().Resize(2520, 1080);
  AwaitRest(App());
  Open();
  // Both halves of the key press arrive before the one step that handles them.
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    App().Step();
  };
  const SceneObject* last = App().Find("accountDeleteButton");
  EXPECT_FALSE(App().CanPress("accountDeleteButton")) << "else this tries nothing";
  // The limit of 60 ends the search if the focus never gets there; Enter further down then fails
  // the test.
  for (int i = 0; i < 60 && EventSystem::Current().Selected() != last; ++i) press(Key::Tab);
  const auto bottomOf = [&](const char* part) {
    return RectTransform::Of(App().Find(part))->WorldRect().Y;
  };
  // Y grows upwards, so the row's lower edge above the panel's means that it was scrolled fully
  // into view.
  EXPECT_GT(bottomOf("accountDeleteButton"), bottomOf("backgroundAspectRatioFitter"));
  press(Key::Enter);
  App().WaitUntilReady("OkCancelDialog(Clone)/cancelButton");
}

TEST_F(SettingsTest, WebPagesOpenOneAfterTheOtherAndTheTitleKeepsTheUser) {
  App().Device().Browser->Shown.clear();
  // The third row gives a guest a notice instead of a page, so it adds nothing to the browser's
  // list.
  Open({"faqButton", "privacyButton", "accountConnectButton"});
  App().WaitForText("ゲスト");
  App().Tap("cancelButton");
  UserData& user = SignedIn::User();
  // The same id now counts as logged in, and the row opens the third page.
  user.SetLogInState(user.ID(), true);
  Use("accountConnectButton");
  App().Until([&] { return App().Device().Browser->Shown.size() == 3; }, "three pages");
  AwaitRest(App());
  EXPECT_TRUE(App().Device().Browser->Shown.back().ends_with("/id/social"));

  Use("returnToTitleButton");
  App().Tap("okButton");
  App().WaitFor("loginToContinueButton");
}

TEST_F(SettingsTest, OnlyAGameMasterHasTheTools) {
  int counted = 0;
  // The condition decides whether the row is there, and the second function runs when it is
  // pressed.
  SettingExtensions::Current().AddRow({SettingSection::Tools, 0, "countButton", "send",
                                       Texts::TransferText, [] { return Me().IsGM(); }},
                                      [&] { ++counted; });
  Open({"environmentButton"});
  EXPECT_FALSE(App().Find("transparencyButton") || App().Find("countButton") ||
               App().Find("transferButton"));

  // The popup is opened anew after the rights change, so its rows are chosen by the new rights.
  Enter("Elsewhere");
  Me().AssignAuthority(SystemAuthority::GM);
  Open({"environmentButton", "transparencyButton", "countButton"});
  EXPECT_TRUE(UserSettings::Current().IsStealthState.Value());
  EXPECT_EQ(App().TextOf("transparencyButton"), "透明化　ON");
  EXPECT_EQ(counted, 1);
}

TEST_F(SettingsTest, EveryPageFitsInBothLanguagesAndOrientations) {
  SettingExtensions::Current().AddPage<DataTakeoverUI>();
  // One turn for each way the screen can lie; the rotate button at the end leads to the other.
  for (int turn = 0; turn < 2; ++turn) {
    Open();
    for (const SystemLanguage language : {SystemLanguage::English, SystemLanguage::Japanese}) {
      UserLanguage().Set(language);
      App().Step();
      ExpectGoodLayout("root");
      for (const auto& [name, make] : SettingExtensions::Current().Pages) {
        Popup()->ShowPage(name);
        AwaitRest(App());
        ExpectGoodLayout(name);
        Back();
        EXPECT_TRUE(App().Find("environmentButton"));
      }
    }
    // One step out of the settings and one out of the side menu, to where the rotate button can be
    // used.
    Back();
    Back();
    Use("ScreenRotateButton/button");
  }
}

}  // namespace

}  // namespace Zorvan
