/*
 * Checks the buttons, stick, panels and touch marks that lie over the scenes, in an app that a
 * guest has already entered. The tests add controls and panels of their own, change what the scene
 * allows, the screen or the input, and then read back what is active, where it lies and what it
 * reports. Finger leaves a touch down between calls, so things can change in the middle of a
 * gesture, while Use and Back wait for the screen to come to rest.
 */
#include "app/core/input/InputManager.h"
#include "app/core/input/PlayerHold.h"
#include "app/ui/UIManager.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/RoundControl.h"
#include "app/ui/global/touch/TapEffect.h"
#include "app/ui/global/touch/TouchEffectManager.h"
#include "app/ui/unused/DebugToastManager.h"
#include "app/ui/views/TextPopupView.h"
#include "app/ui/views/ViewManager.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/EventSystem.h"
#include "tests/app/ui/global/GlobalUiTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {

namespace {

class ControlsTest : public GlobalUiTest {
 protected:
  Rect PlaceOf(std::string_view name) { return App().Find<RectTransform>(name)->WorldRect(); }
  void Finger(TouchPhase phase, Vector2 at, int finger = 1) {
    Input::Current().FeedTouch(finger, phase, at);
    App().Frames(2);
  }
};

struct TestControl : RoundControl {};

// Shows and hides without waiting for anything, so a test may look at IsActive straight after
// ShowAsync().Forget(), with no step between.
struct TestPanel : UIPanel {
  Task<> ShowInternalAsync(CancelToken) override { co_return; }
  Task<> HideInternalAsync(CancelToken) override { co_return; }
  Task<> ButtonSelectHideInternalAsync(CancelToken) override { co_return; }
};

TEST_F(ControlsTest, AControlShowsWhereTheSceneHasAllItsBitsAndStepsAsideForTheCamera) {
  // Asks for no bits and so shows under any set. The next control needs Menu and Camera together,
  // and one of the two is not enough.
  auto* always = Ui().AddControl<TestControl>(ControlType::None, ControlPlace::Right);
  auto* both =
      Ui().AddControl<TestControl>(ControlType::Menu | ControlType::Camera, ControlPlace::Right);
  auto* microphone = Ui().AddControl<TestControl>(ControlType::Microphone, ControlPlace::Bottom);
  Ui().SetShareControlType(nullptr, ControlType::Menu | ControlType::Microphone);
  EXPECT_TRUE(always->IsActive() && microphone->IsActive());
  EXPECT_FALSE(both->IsActive());
  EXPECT_FALSE(App().Find("ScreenRotateButton"));

  // Narrows what shows to the microphone until it is restored. The scene may change its own set
  // meanwhile, and a control then has to fit both: with Menu and Camera from the scene and only
  // Microphone from the narrowing, none of the three shows. Restoring brings out the newest set of
  // the scene and not the one from before.
  EXPECT_TRUE(Ui().DisplayControlType(nullptr, {ControlType::Microphone}));
  EXPECT_TRUE(microphone->IsActive());
  EXPECT_FALSE(App().Find(MenuButton));
  // Muted meanwhile, and somebody gives them a camera.
  Ui().SetShareControlType(nullptr, ControlType::Menu | ControlType::Camera);
  EXPECT_FALSE(App().Find(MenuButton) || microphone->IsActive() || both->IsActive());
  Ui().RestoreDisplayControlType(nullptr);
  EXPECT_TRUE(App().Find(MenuButton) && both->IsActive());
  EXPECT_FALSE(microphone->IsActive());
}

TEST_F(ControlsTest, NoButtonCoversAnotherOrLeavesTheScreenEitherWay) {
  for (const ControlPlace place : {ControlPlace::Right, ControlPlace::Bottom}) {
    for (int i = 0; i < 4; ++i) Ui().AddControl<TestControl>(ControlType::None, place);
  }
  Ui().SetShareControlType(nullptr, Ui().CurrentControlType());
  for (int turn = 0; turn < 3; ++turn) {
    App().Step();
    std::vector<Rect> taken{PlaceOf("moveStick"),
                            Ui().MainObjects()[2]->Get<RectTransform>()->WorldRect()};
    for (const RoundControl* control : Ui().GetGlobalControls<RoundControl>()) {
      if (!control->IsActive()) continue;
      const Rect place = control->GetInChildren<Button>()->Get<RectTransform>()->WorldRect();
      EXPECT_TRUE(place.X >= 0 && place.MaxX() <= Screen::Current().Width() && place.Y >= 0 &&
                  place.MaxY() <= Screen::Current().Height());
      for (const Rect& other : taken) EXPECT_TRUE(place.Intersection(other).IsEmpty()) << turn;
      taken.push_back(place);
    }
    // Two places were taken from the start, so 14 means at least 12 visible controls, the 8 added
    // above among them. Without this the checks would also pass if the loop skipped every control.
    EXPECT_GE(taken.size(), 14u);
    // The rounds are upright, on the side and upright again, so the last one shows whether the
    // places come back.
    Use("ScreenRotateButton/button");
  }
}

TEST_F(ControlsTest, TheWordUnderAButtonBelongsToIt) {
  App().TapAt(PlaceOf("GlobalSideMenuControls/captionText").Center());
  EXPECT_SOON(App(), Ui().IsOpenSideMenu());
}

TEST_F(ControlsTest, TheTurnWaitsForTheDeviceAndThenLaysOutAnew) {
  // The first number is the top padding when upright, the second the one on the side.
  Ui().SetShareControlLeftButtonTop(500, 360);
  EXPECT_EQ(App().Find<RectTransform>("moveStick")->Size(), (Vector2{560, 740}));
  DeviceScreen& device = *App().Device().Screen;
  // The device now ignores what the app asks for, so the rotation stays under way and the screen
  // upright until Report says that it has turned.
  device.FollowsRequests = false;
  Use("ScreenRotateButton/button");
  EXPECT_TRUE(Ui().IsScreenRotating() && Ui().IsPortrait());

  device.Report(ScreenOrientation::LandscapeLeft);
  EXPECT_SOON(App(), !(Ui().IsScreenRotating() || Ui().IsPortrait() || device.IsStatusBarShown()));
  EXPECT_EQ(Ui().orientation.Value(), ScreenOrientation::LandscapeLeft);
  EXPECT_EQ(App().Find<RectTransform>("moveStick")->Size(), (Vector2{740, 560}));
  EXPECT_EQ(Ui().LeftShareButtonsGridLayout()->Padding.Top, 360);

  // The window is given another shape by hand.
  Screen::Current().Resize(1080, 1920);
  EXPECT_TRUE(Ui().IsPortrait());
  EXPECT_EQ(Ui().LeftShareButtonsGridLayout()->Padding.Top, 500);
}

TEST_F(ControlsTest, TheStickComesToTheFingerAndLetsGoWhenInputIsTakenAway) {
  // A reference, so each check below reads the present value of the stick.
  const Vector2& stick = MainSystem::Instance()->InputManager->Actions().LeftStick;
  Finger(TouchPhase::Began, {120, 140});
  EXPECT_LT((PlaceOf("moveControl").Center() - Vector2{120, 140}).Length(), 1);
  Finger(TouchPhase::Moved, {120, 500});
  EXPECT_NEAR(stick.Y, 1, 0.01);
  // A second finger neither steers nor ends the walk.
  Finger(TouchPhase::Began, {300, 300}, 2);
  Finger(TouchPhase::Ended, {300, 300}, 2);
  EXPECT_NEAR(stick.Y, 1, 0.01);

  // The finger is still down and goes on moving. Taking the input away has to bring the stick back
  // to zero and keep later moves from steering.
  Ui().SetUserInputEnable(false);
  Finger(TouchPhase::Moved, {400, 140});
  EXPECT_EQ(stick, Vector2());
}

TEST_F(ControlsTest, OnlyTapsBesideTheButtonsReachTheWorld) {
  int taps = 0;
  Ui().OnControlBackPanelClickedObservable().Subscribe([&] { ++taps; });
  for (const Vector2 at : {Vector2{600, 1000}, Vector2{100, 100}}) {
    Finger(TouchPhase::Began, at);
    Finger(TouchPhase::Ended, at);
  }
  EXPECT_EQ(taps, 2);

  // Sliding 200 pixels makes this a drag, and a press on a button belongs to the button, so
  // neither adds to the 2 taps.
  Finger(TouchPhase::Began, {600, 1000});
  Finger(TouchPhase::Moved, {800, 1000});
  Finger(TouchPhase::Ended, {800, 1000});
  Use("PlayerNameSwitcher/button");
  EXPECT_EQ(taps, 2);

  // On a small screen a finger drags sooner.
  Screen::Current().Resize(540, 960);
  Finger(TouchPhase::Began, {300, 500});
  Finger(TouchPhase::Moved, {315, 500});
  Finger(TouchPhase::Ended, {315, 500});
  EXPECT_EQ(taps, 2);
}

TEST_F(ControlsTest, OnePanelIsOpenAtATimeAndGoesByBackKeyTapOrSceneChange) {
  auto* first = Ui().AddPanel<TestPanel>();
  auto* second = Ui().AddPanel<TestPanel>();
  first->ShowAsync().Forget();
  second->ShowAsync().Forget();
  EXPECT_FALSE(first->IsActive());
  Back();
  EXPECT_FALSE(second->IsActive());

  first->ShowAsync().Forget();
  // A press of Tab must not select the back panel, which closes the open panel when it is pressed,
  // as the tap below shows.
  for (const bool isDown : {true, false}) Input::Current().FeedKey(Key::Tab, isDown);
  App().Step();
  EXPECT_NE(EventSystem::Current().Selected(), App().Find("frontBackPanel"));
  Use("frontBackPanel");
  EXPECT_FALSE(first->IsActive() || App().Find("frontBackPanel"));

  first->ShowAsync().Forget();
  Enter("Elsewhere");
  EXPECT_FALSE(first->IsActive());
}

TEST_F(ControlsTest, AnOpenPanelGivesWayToWhateverComesButADialog) {
  auto* panel = Ui().AddPanel<TestPanel>();
  const MainSystem& main = *MainSystem::Instance();
  struct Case {
    const char* What;
    std::function<void()> Come;
    bool StaysOpen = false;
  };
  for (const Case& each : {
           Case{"a dialog", [] { OkCancelDialog::Open({.Message = "?"}); }, true},
           Case{"a hold", [] { PlayerHold::Take(); }},
           Case{"a screen", [&] { main.ViewManager->AddViewAsync<TextPopupView>().Forget(); }},
       }) {
    panel->ShowAsync().Forget();
    each.Come();
    // Read without a step between, so the panel has to give way within the call itself.
    EXPECT_EQ(panel->IsActive(), each.StaysOpen) << each.What;
    panel->HideAsync().Forget();
    main.Dialog->CloseDialogAll();
    App().Step(1);
  }
}

TEST_F(ControlsTest, TheViewSwitchGoesToTheEyesAndBack) {
  // First person after one press, third person after the next.
  for (const char* caption : {"一人称", "三人称"}) {
    Use("SideMenuFPPButton/button");
    EXPECT_EQ(App().TextOf("SideMenuFPPButton/captionText"), caption);
  }
}

TEST_F(ControlsTest, TheBalanceFollowsAndItsPanelGrows) {
  Me().Coin.Set(12345);
  App().Step();
  EXPECT_EQ(App().Find<RectTransform>("Header/text")->Width(), 130);
  Me().Coin.Set(1234567);
  App().Step();
  EXPECT_EQ(App().TextOf("Header/text"), "1234567");
  EXPECT_EQ(App().Find<RectTransform>("Header/text")->Width(), 180);
}

TEST_F(ControlsTest, TheControlsKeepClearOfNotchAndStatusBar) {
  App().Device().Screen->StatusBarHeight = 80;
  // The larger of the two counts and not their sum: on a screen 1920 high a notch of 100 leaves
  // 1820, while one of 30 is less than the 80 of the status bar and leaves 1840.
  for (const auto [notch, top] : {std::pair{100.f, 1820.f}, {30.f, 1840.f}}) {
    Screen::Current().SetInsets(0, notch, 0, 0);
    App().Frames(2);
    EXPECT_NEAR(PlaceOf("SafeArea").MaxY(), top, 0.5);
  }
}

TEST_F(ControlsTest, TouchMarksArePooled) {
  TouchEffectManager& effects = *MainSystem::Instance()->UIManager->TouchEffects;
  for (int i = 0; i < 12; ++i) effects.OnClick({500, 500});
  EXPECT_EQ(effects.Owner()->AllInChildren<TapEffect>().size(), 12u);
  App().Step(1);
  // Counts the resting marks as well. Twelve were shown at once, but only ten are kept for reuse
  // once they have played out.
  EXPECT_EQ(effects.Owner()->AllInChildren<TapEffect>(true).size(), 10u);

  MainSystem::Instance()->UIManager->SetVisibility(false);
  effects.OnClick({500, 500});
  EXPECT_TRUE(effects.Owner()->AllInChildren<TapEffect>().empty());
  EXPECT_FALSE(App().Find(MenuButton));
}

TEST_F(ControlsTest, ADebugToastGoesByItself) {
  Canvas::Create("Toasts")->Owner()->Add<DebugToastManager>()->ShowInner("hello");
  App().Step(3);
  EXPECT_TRUE(App().IsTextShown("hello"));
  EXPECT_SOON(App(), !App().Find("messageText"));
}

}  // namespace

}  // namespace Zorvan
