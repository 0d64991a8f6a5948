/*
 * Checks the banners that announce streams and other events inside the app: how they stack, close,
 * wait and obey the settings. The first tests schedule made-up banners with the notification
 * manager and read the titles in front and behind. The CityBannerTest ones let pushes arrive or
 * have one visitor stream to another, and look whether the news becomes a banner, a tray entry or
 * nothing. Settings, device and manager are reached through global accessors, so the order of taps
 * and time steps matters.
 */
#include <gmock/gmock.h>

#include "app/api/facade/NetworkClientLiver.h"
#include "app/api/ops/liver/LiverListRecords.h"
#include "app/core/MainSystem.h"
#include "app/social/notifications/NotificationsFeature.h"
#include "app/social/notifications/banner/InAppNotificationItem.h"
#include "app/social/notifications/banner/InAppNotificationManager.h"
#include "app/ui/GlobalUIFeature.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/notice/AppPushNotifyManager.h"
#include "app/ui/settings/SettingPopupWindow.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/core/SceneManager.h"
#include "engine/device/Device.h"
#include "engine/device/DeviceNotifications.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/Toggle.h"
#include "tests/support/BlindTap.h"
#include "tests/support/PlaceTest.h"
#include "tests/support/ScreenTest.h"
#include "tests/support/Soon.h"
#include "tour/HomeSteps.h"
#include "tour/LinkSteps.h"
#include "tour/MenuSteps.h"
#include "tour/ScreenRest.h"
#include "tour/ThingSteps.h"

namespace Zorvan {

namespace {

using testing::ElementsAre;
using Kind = InAppNotificationKind;

const std::string Front = "contentRoot/InAppNotificationItem(Clone)";
const std::string Behind = "backgroundRoot/InAppNotificationItem(Clone)";

// The defaults describe a stream banner that is due at once, valid and allowed to show, so a test
// names only the traits it is about.
struct Traits {
  double Delay = 0;
  Kind Of = Kind::LiveStart;
  bool IsOverlay = false;
  int Priority = 0;
  bool IsNotifiable = true;
  bool IsValid = true;
  bool Fails = false;
  std::string Message = "message";
};

// Answers the manager's questions from Is, which is public so that a test can change the answers
// after scheduling.
struct TestBanner : InAppNotificationData {
  TestBanner(std::string title, const Traits& traits)
      : InAppNotificationData(traits.Delay, std::move(title), traits.Message), Is(traits) {}

  InAppNotificationKind Kind() const override { return Is.Of; }
  bool IsOverlay() const override { return Is.IsOverlay; }
  std::int32_t Priority() const override { return Is.Priority; }
  bool IsNotifiable() const override { return Is.IsNotifiable; }
  Task<bool> ValidateAsync(CancelToken) override { co_return Is.IsValid; }
  Task<> OnNotificationItemCreatedAsync(Ref<InAppNotificationItem>, CancelToken) override {
    if (Is.Fails) throw std::runtime_error("no answer");
    co_return;
  }

  Traits Is;
};

class BannerTest : public ScreenTest {
 protected:
  BannerTest() {
    AddGlobalUIFeature(*MainSystem::Instance());
    AddNotificationsFeature(*MainSystem::Instance());
  }

  // The manager and the test hold the same object, so a later change to Is counts when the banner
  // is offered again.
  std::shared_ptr<TestBanner> Schedule(const std::string& title, const Traits& traits = {}) {
    const auto banner = std::make_shared<TestBanner>(title, traits);
    MainSystem::Instance()->InAppNotificationManager->ScheduleNotification(banner);
    return banner;
  }
  // The one in front and the one behind, when all has come to rest.
  std::string Shown() {
    // Both titles are joined, front first: "DC" is D with C behind it, and an empty string means
    // that neither place has a banner.
    AwaitRest(*this);
    const auto title = [&](const std::string& at) {
      return Find(at) ? TextOf(at + "/titleText") : "";
    };
    return title(Front) + title(Behind);
  }
  // Can exceed the two that Shown reports, as banners without a place in front or behind count
  // too.
  std::size_t Count() { return GetApp().Scenes().FindAll<InAppNotificationItem>(true).size(); }
  static SceneTransitionManager& Transition() { return *MainSystem::Instance()->SceneTransition; }
  // EquipSoundEnd is the value while streams are switched off. Banners of that kind still show
  // then.
  static Kind Allowed() { return UserSettings::Current().InAppNotificationAllowable.Value(); }
};

TEST_F(BannerTest, TheNextUserSeesNoneOfTheLastOne) {
  // Two fill both places and the third is not due for 10 seconds. The 12 seconds after Clear
  // outlast that delay but not the notice's 60, so the notice must have been removed and cannot
  // have run out.
  for (const double delay : {0, 0, 10}) Schedule("A", {.Delay = delay});
  EXPECT_EQ(Shown(), "AA");
  GetApp().Scenes().FindFirst<AppPushNotifyManager>()->CreateNotify("notice", nullptr, 60);
  SignedIn::User().Clear();
  Step(12);
  EXPECT_EQ(Count(), 0u);
  EXPECT_FALSE(IsTextShown("notice"));
  Schedule("B");
  EXPECT_EQ(Shown(), "B");
}

TEST_F(BannerTest, BannersStackAndTheOneBehindComesForward) {
  // The step in between fixes the order of arrival. The latest lands in front, while B and A wait
  // underneath.
  for (const char* title : {"A", "B", "C", "D"}) {
    Schedule(title);
    Step(0.1);
  }
  EXPECT_EQ(Shown(), "DC");
  EXPECT_FLOAT_EQ(Find(Behind)->LocalScale().X, 0.95f);
  Press(Front + "/closeButton");
  EXPECT_EQ(Shown(), "CB");
  EXPECT_FLOAT_EQ(Find(Front)->LocalScale().X, 1);

  // Closed where it peeps out, it does not come back.
  const Rect behind = RectTransform::Of(Find(Behind))->WorldRect();
  // Taps 4 units inside the MaxY edge, where the front banner leaves the other uncovered. B
  // closes, so A moves up to second place.
  TapAt({behind.Center().X, behind.MaxY() - 4});
  EXPECT_EQ(Shown(), "CA");
  Press(Front);
  EXPECT_EQ(Shown(), "A");
  Press(Front);
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(Count(), 0u);
}

TEST_F(BannerTest, OnlyAQuickRiseIsAFlickAndAClosingBannerTakesNoMore) {
  // A rise of 1 closes the banner in 0.25 seconds but counts as a press in 0.32, so the limit lies
  // between. A drop of 10 is also a press, however quick.
  const std::tuple<float, double, const char*> strokes[] = {
      {1, 0.25, Se::Close}, {1, 0.32, Se::Ok}, {-10, 0.1, Se::Ok}, {100, 0.1, Se::Close}};
  for (const auto& [rise, seconds, sound] : strokes) {
    Schedule("A");
    ASSERT_EQ(Shown(), "A");
    Drag(Front, {0, rise}, seconds);
    // Strokes the banner again while it closes. ElementsAre allows one sound after the
    // notification, so a second answer would fail the test.
    Drag(Front, {0, 1}, 0.03);
    EXPECT_EQ(Shown(), "");
    EXPECT_THAT(std::exchange(Sounds, {}), ElementsAre("se/0020_UI_Notify.wav", sound)) << rise;
  }
}

TEST_F(BannerTest, ASwipeOverABannerDoesNotOpenItAndTheKeyboardDoes) {
  Schedule("A");
  ASSERT_EQ(Shown(), "A");
  Sounds.clear();
  Drag(Front, {99, 0});
  EXPECT_EQ(Shown(), "A");
  EXPECT_THAT(Sounds, ElementsAre());
  SceneObject* banner = Find(Front);
  const auto press = [&](Key key) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    Step();
  };
  // Tab moves the selection on until it reaches the banner, with 30 presses as the limit. Without
  // the selection, Enter would not open it and the next check would fail.
  for (int i = 0; i < 30 && EventSystem::Current().Selected() != banner; ++i) press(Key::Tab);
  press(Key::Enter);
  EXPECT_EQ(Shown(), "");
  EXPECT_THAT(Sounds, ElementsAre(Se::Ok));
}

TEST_F(BannerTest, TheBodyIsPlainAndEndsAfterThreeLines) {
  const auto heightFor = [&](const std::string& message) {
    // Each call puts a new banner in front of the last, so Front is the one just scheduled.
    Schedule("A", {.Message = message});
    Shown();
    return RectTransform::Of(Find(Front))->Height();
  };
  const float three = heightFor("1\n2\n3");
  EXPECT_EQ(heightFor("1\n2\n3\n4\n5"), three);
  // Taken as markup, the tag would make the line huge. As plain text it stays lower than three
  // lines.
  EXPECT_LT(heightFor("<size=300>1"), three);
}

TEST_F(BannerTest, ABannerWaitsForItsTimeAndUnlessItIsAnOverlayForTheDialogs) {
  Schedule("L", {.Delay = 3});
  Schedule("H", {.Delay = 3, .Priority = 1});
  // X has the highest priority but fails validation, so it neither shows nor holds up the others.
  Schedule("X", {.Delay = 3, .Priority = 2, .IsValid = false});
  Step(2);
  EXPECT_EQ(Shown(), "");
  OkCancelDialog::Open({.Message = "question"});
  AwaitRest(*this);
  // The overlay comes up over the open question, while L and H appear only after okButton closes
  // it. H has the higher priority and comes first, so L ends up in front of it.
  Schedule("O", {.IsOverlay = true});
  EXPECT_EQ(Shown(), "O");
  Press(Front);
  Press("okButton");
  Step(1);
  EXPECT_EQ(Shown(), "LH");
  EXPECT_EQ(Count(), 2u);
}

TEST_F(BannerTest, WhatCouldNotShowIsOfferedAgainAfterTheNextSceneChange) {
  const auto elsewhere = Schedule("E", {.IsNotifiable = false});
  Step(0.1);
  const auto failing = Schedule("F", {.Fails = true});
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(Count(), 0u);
  ExpectFailures(1);

  elsewhere->Is.IsNotifiable = true;
  failing->Is.Fails = false;
  Transition().OnSceneChangeStarted.Publish();
  // N is scheduled between start and finish of the change, so it has to wait for the finish as
  // well.
  Schedule("N");
  EXPECT_EQ(Shown(), "");
  Transition().OnSceneChangeFinished.Publish();
  EXPECT_EQ(Shown(), "NF");
  // A second finish must not bring them up again: E, F and N make three.
  Transition().OnSceneChangeFinished.Publish();
  Shown();
  EXPECT_EQ(Count(), 3u);
}

TEST_F(BannerTest, SwitchingStreamsOffDropsTheBannersThatWaitedForTheSettings) {
  SettingPopupWindow::Open({.SkipToInAppNotification = true});
  Schedule("A");
  Schedule("M", {.Of = Kind::EquipSoundEnd, .Priority = -1});
  Schedule("B", {.Delay = 5});
  Tap("notificationSwitcher");
  EXPECT_NE(Allowed(), Kind::EquipSoundEnd) << "not while the switch moves";
  PressBack();
  EXPECT_SOON(*this, Allowed() == Kind::EquipSoundEnd);
  // C is scheduled while streams are off. The 6 seconds further down outlast its 2 and also B's 5.
  Schedule("C", {.Delay = 2});

  SettingPopupWindow::Open({.SkipToInAppNotification = true});
  Tap("notificationSwitcher");
  PressBack();
  Step(6);
  // D shows that streams are on again, yet A, B and C stay lost. M survives because its kind was
  // allowed throughout.
  Schedule("D");
  EXPECT_EQ(Shown(), "DM");
  EXPECT_EQ(Count(), 2u);
}

TEST_F(BannerTest, TheSwitchHoldsAlsoWhenANoticeLeadsOutOfTheSettings) {
  SettingPopupWindow::Open({.SkipToInAppNotification = true});
  Tap("notificationSwitcher");
  // Closes everything right after the tap, with no back press, so the switch that is still moving
  // must be saved all the same.
  MainSystem::Instance()->Dialog->CloseDialogAll();
  EXPECT_SOON(*this, Allowed() == Kind::EquipSoundEnd);
}

TEST_F(BannerTest, TheMasterSwitchGreysTheOthersAndHolds) {
  SettingPopupWindow::Open({});
  Tap("environmentButton");
  Tap("notificationButton");
  Tap("notificationSwitcher");
  EXPECT_FLOAT_EQ(Find<CanvasGroup>("subItemsCanvasGroup")->Alpha, 0.6f);
  EXPECT_FALSE(CanPress("toggleNews"));
  Tap("backButton");
  Tap("inAppNotificationButton");
  // This is the switch of the other page, which has the same name. The master turned off before
  // must not come back on with it.
  Tap("notificationSwitcher");
  EXPECT_FALSE(UserSettings::Current().IsAllNotification.Value());
  // Quits right after the tap, so the setting has to be saved on the way out.
  GetApp().Quit();
  EXPECT_EQ(Allowed(), Kind::EquipSoundEnd);
}

TEST_F(BannerTest, TwoPagesHaveTheSameSwitchOfStreams) {
  const auto isOn = [&](const char* toggle) { return Find<Toggle>(toggle)->IsOn(); };
  SettingPopupWindow::Open({});
  Tap("environmentButton");
  // Visits this page before the change, so that coming back shows whether it follows a switch
  // turned elsewhere.
  Tap("inAppNotificationButton");
  Tap("backButton");
  Tap("notificationButton");
  Tap("toggleLives");
  EXPECT_EQ(Allowed(), Kind::EquipSoundEnd);
  Tap("backButton");
  Tap("inAppNotificationButton");
  WaitUntilReady("notificationSwitcher");
  EXPECT_FALSE(isOn("notificationSwitcher"));
  Tap("notificationSwitcher");
  Tap("backButton");
  Tap("notificationButton");
  WaitUntilReady("toggleLives");
  EXPECT_TRUE(isOn("toggleLives"));
}

using CityBannerTest = PlaceTest;

TEST_F(CityBannerTest, TheSettingsSayWhatIsTold) {
  Visitor& mio = Out.Arrive(TestPlace);
  // Looks after one second and then lets 9 more pass, so that the notice is gone before the next
  // question.
  const auto isTold = [&](const char* kind) {
    Platform::Current().Device().Push->Receive({.Data = {{"kind", kind}, {"name", "リク"}}});
    mio.Step(1);
    const bool isShown = mio.IsTextShown("が届きました");
    mio.Step(9);
    return isShown;
  };
  // Turns a switch over whatever its state, so a second call restores it.
  const auto flip = [&](const char* toggle) {
    SettingPopupWindow::Open({});
    mio.Tap("environmentButton");
    mio.Tap("notificationButton");
    mio.Tap(toggle);
    MainSystem::Instance()->Dialog->CloseDialogAll();
    AwaitRest(mio);
  };
  EXPECT_TRUE(isTold("Present"));
  flip("togglePresents");
  EXPECT_FALSE(isTold("Present"));
  EXPECT_TRUE(isTold("FriendRequest"));
  // The master silences friend requests although their own switch was left alone.
  flip("notificationSwitcher");
  EXPECT_FALSE(isTold("FriendRequest"));
  flip("notificationSwitcher");
  flip("togglePresents");
  EXPECT_TRUE(isTold("Present"));

  const auto goesToTray = [&](const std::map<std::string, std::string>& data) {
    const auto& tray = Platform::Current().Device().Tray->Scheduled;
    const std::size_t before = tray.size();
    Platform::Current().Device().Push->Receive({.Data = data, .Visible = {{"title", "body"}}});
    mio.Step(1);
    return tray.size() > before;
  };
  const std::map<std::string, std::string> stream{{"kind", "LiverStreamStart"}};
  EXPECT_TRUE(goesToTray({}));
  // A push without a kind follows the news switch, while a stream follows toggleLives and still
  // gets through here.
  flip("toggleNews");
  EXPECT_FALSE(goesToTray({}));
  EXPECT_TRUE(goesToTray(stream));
  flip("toggleLives");
  EXPECT_FALSE(goesToTray(stream));
}

TEST_F(CityBannerTest, AStreamIsABannerForWhoWantsItAndOtherwiseGoesToTheTray) {
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Visitor& mio = Out.SignIn({.Name = "<b>ミオ", .IsPerformer = true});
  WantToHearOf(Town(), riku, mio);
  StreamFromRoom(mio);
  riku.Step(3);
  EXPECT_FALSE(riku.Find(Front)) << "not at the title";
  riku.GoTo(TestPlace);
  riku.Tap(Front);
  riku.WaitForText(Plain("<b>ミオ") + "さんのいる場所");
  riku.Tap("cancelButton");

  DevicePush& push = *Platform::Current().Device().Push;
  const auto& tray = Platform::Current().Device().Tray->Scheduled;
  const auto startOf = [](const std::string& userId) {
    return PushMessage{.Data = {{"kind", "LiverStreamStart"}, {"userId", userId}},
                       .Visible = {{"title", "body"}}};
  };
  // This performer is wanted but unknown, and nothing reaches the tray. After that the known one
  // is no longer wanted, and her push goes to the tray instead of a banner.
  UserSettings::Current().EnableNotification("no performer");
  push.Receive(startOf("no performer"));
  riku.Step(1);
  EXPECT_TRUE(tray.empty());
  UserSettings::Current().DisableNotification(mio.UserId);
  push.Receive(startOf(mio.UserId));
  riku.Step(1);
  EXPECT_EQ(tray.size(), 1u);
  EXPECT_FALSE(riku.Find(Front));

  InAppNotificationItem::ShowLiverNavigationView(LiverListRow{.MasterAreaId = -1});
  riku.Step(1);
  EXPECT_FALSE(MainSystem::Instance()->ViewManager->IsShowing()) << "no area, no map";
}

TEST_F(CityBannerTest, AMinimisedFanIsToldOnTheDesktopAndFindsTheBanner) {
  Visitor& riku = Out.Arrive(TestPlace, {.Name = "リク"});
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  WantToHearOf(Town(), riku, mio);
  StreamFromRoom(mio);
  riku.WaitFor(Front);
  const auto& tray = Platform::Current().Device().Tray->Scheduled;
  EXPECT_EQ(tray.size(), 0u);

  Platform::Current().Device().Life.SetOutOfSight(true);
  const PushMessage start{.Data = {{"kind", "LiverStreamStart"}, {"userId", mio.UserId}},
                          .Visible = {{"live", "now"}}};
  // While out of sight, one push does both: it adds a tray entry and shows its body text, "now",
  // inside the app.
  Platform::Current().Device().Push->Receive(start);
  riku.WaitForText("now");
  EXPECT_EQ(tray.size(), 1u);
  UserSettings::Current().IsAllNotification.Set(false);
  Platform::Current().Device().Push->Receive(start);
  riku.Step(1);
  EXPECT_EQ(tray.size(), 1u);
}

TEST_F(CityBannerTest, WhoIsAtHomeReadsWhereTheStreamIsFound) {
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Visitor& mio = Out.SignIn({.Name = "ミオ", .IsPerformer = true});
  WantToHearOf(Town(), riku, mio);
  GoHome(riku);
  StreamFromRoom(mio);
  riku.Tap(Front);
  riku.WaitForText("広場の「ON AIR」の看板から");
  AwaitRest(riku);
  EXPECT_FALSE(riku.CanPress("okButton"));
}

TEST_F(CityBannerTest, AnOldBannerSendsNobodyAtHomeToAStreamThatIsOver) {
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Visitor& mio = Out.SignIn({.IsPerformer = true});
  WantToHearOf(Town(), riku, mio);
  GoHome(riku);
  StreamFromRoom(mio);
  riku.WaitFor(Front);
  // The stream ends while the banner is still up, so the tap has to find out that it is over.
  mio.Await([] { return NetworkClientLiver::Current().RequestLiveStreamEndAsync(); });
  riku.Tap(Front);
  riku.WaitForText("終了しました");
}

TEST_F(CityBannerTest, AStreamThatIsOverIsNeitherToldNorShownOnTheMap) {
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Visitor& mio = Out.SignIn({.Name = "ミオ", .IsPerformer = true});
  const auto endStream = [&] {
    mio.Await([] { return NetworkClientLiver::Current().RequestLiveStreamEndAsync(); });
  };
  WantToHearOf(Town(), riku, mio);
  riku.GoTo(TestPlace);
  StreamFromRoom(mio);
  riku.WaitFor(Front);
  endStream();
  riku.Tap(Front);
  riku.Tap("okButton");
  riku.WaitForText("終了しました");

  // The next one begins and ends while the message is open.
  StartStream(mio);
  // The push arrives while the stream is live, and endStream follows before okButton closes the
  // message. A check on arrival alone would pass, so the stream must be checked again when the
  // banner's turn comes.
  riku.In([&] {
    Platform::Current().Device().Push->Receive(
        {.Data = {{"kind", "LiverStreamStart"}, {"userId", mio.UserId}},
         .Visible = {{"title", "body"}}});
  });
  riku.Step(1);
  endStream();
  riku.Tap("okButton");
  riku.Step(2);
  EXPECT_FALSE(riku.Find(Front));
}

TEST_F(CityBannerTest, NothingElseOpensBeforeTheMapThatLeadsToHer) {
  Visitor& riku = Out.SignIn({.Name = "リク"});
  Visitor& mio = Out.SignIn({.Name = "ミオ", .IsPerformer = true});
  WantToHearOf(Town(), riku, mio);
  riku.GoTo(TestPlace);
  StreamFromRoom(mio);
  riku.WaitFor(Front);
  riku.Tap(Front);
  riku.WaitUntilReady("okButton");
  // Set only now, so that the earlier steps are not slowed. The answer takes 3 seconds and the
  // menu is tapped after one, in the gap before the map opens.
  Town().Script().Always("/liver/list", CityScript::Late(3));
  riku.Tap("okButton");
  riku.Step(1);
  BlindTap(riku, MenuButton);
  riku.WaitUntilReady("startNaviButton");
  EXPECT_FALSE(riku.Find("SideMenuFriendButton/button"));
}

TEST_F(CityBannerTest, TheEndOfAnItemsMusicIsToldAndTheCityNotesIt) {
  Visitor& mio = Out.SignIn();
  GiveMusicBox(Town(), mio);
  Out.SetTime(Out.Now().AddDays(DaysOfMusic).AddMinutes(1));
  mio.Step(1);
  EXPECT_FALSE(mio.Find(Front)) << "not at the title";
  mio.GoTo(TestPlace);
  mio.WaitForText("鳴りやみました");
  mio.Tap(Front);
  // The flag is stored under the item's id, hence the join, and 1 means that the end has been
  // noted.
  Town().Edit([](Database& db) {
    EXPECT_EQ(db.Number("SELECT value FROM npc_flags JOIN items ON name = item_id"), 1);
  });
}

}  // namespace

}  // namespace Zorvan
