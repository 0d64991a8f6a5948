/*
 * Plays made-up touches, keys and wheel turns to the gesture components and compares what their
 * listeners are told with what a user would mean by them. A component sits on Area or on something
 * inside it, and its callbacks mostly write into a string, a list or a counter that the test reads
 * afterwards. Touch lets the app step after each phase, so a gesture unfolds over several steps.
 * Two tests take the touched object or the input away in the middle of a gesture, and check that
 * it ends without a false result.
 */
#include "app/avatar/editor/menus/UIToggle.h"
#include "app/avatar/editor/preview/TouchDetector.h"
#include "app/ui/gestures/GestureDetector.h"
#include "app/ui/gestures/PanelSwipeController.h"
#include "app/ui/gestures/PointerClickListener.h"
#include "app/ui/gestures/RepeatButtonTapper.h"
#include "app/ui/gestures/SwipeClose.h"
#include "app/ui/gestures/UIButton.h"
#include "app/ui/panels/UIPanel.h"
#include "app/ui/pickers/ScrollSnap.h"
#include "app/ui/unused/SwipeDetector.h"
#include "engine/core/Wait.h"
#include "engine/input/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "engine/window/Screen.h"
#include "tests/support/AppTest.h"
#include "tests/support/Soon.h"

namespace Zorvan {
namespace {

// An area as large as the screen.
class GesturesTest : public AppTest {
 protected:
  GesturesTest() {
    Area = CreateUi("area", Canvas::Create("Screen")->Owner());
    RectTransform::Of(Area)->Stretch();
    Area->Add<Graphic>();
  }
  // Positions are screen pixels with y growing upwards, so a smaller Y is further down. The finger
  // number keeps two touches apart that are down at the same time.
  void Touch(TouchPhase phase, Vector2 position, int finger = 0) {
    Input::Current().FeedTouch(finger, phase, position);
    Step();
  }
  // Along x, after a first step that makes it a drag.
  void Swipe(std::vector<float> steps) {
    float x = 540;
    Touch(TouchPhase::Began, {x, 900});
    for (const float step : steps) Touch(TouchPhase::Moved, {x += step, 900});
    Touch(TouchPhase::Ended, {x, 900});
    Step();
  }

  SceneObject* Area;
};

TEST_F(GesturesTest, ASwipeClosesAfterItsWayOrIsBrokenOff) {
  auto* swipe = Area->Add<SwipeClose>();
  std::string told;
  swipe->OnBeginSwipe.AddListener([&] { told += "begin "; });
  swipe->OnSwipe.AddListener([&](float step) { told += std::to_string(std::lround(step)) + " "; });
  swipe->OnEndSwipe.AddListener([&] { told += "end"; });
  swipe->OnSwipeClosing.AddListener([&] { told += "close"; });
  swipe->OnSwipeBreakoff.AddListener([&] { told += "break"; });
  // The first move starts the drag and is told as 0; only the moves after it count towards
  // closing. For Left, 5 pixels back are told as 0 and forgiven, while 25 back break the swipe
  // off, after which neither the -90 nor the release is told. A swipe closes when those later
  // moves reach 100 pixels: {30, 100} closes, {30, 99} merely ends. In the first case -30, -40 and
  // -35 get there, so the -50 is no longer told as a step.
  struct {
    SwipeClose::CloseDirection Direction;
    std::vector<float> Steps;
    std::string Told;
  } cases[] = {{SwipeClose::CloseDirection::Left,
                {-30, -30, 5, -40, -35, -50},
                "begin 0 -30 0 -40 -35 close"},
               {SwipeClose::CloseDirection::Left, {-30, -30, 25, -90}, "begin 0 -30 break"},
               {SwipeClose::CloseDirection::Right, {30, 99}, "begin 0 99 end"},
               {SwipeClose::CloseDirection::Right, {30, 100}, "begin 0 100 close"}};
  for (const auto& expected : cases) {
    told.clear();
    swipe->Direction = expected.Direction;
    Swipe(expected.Steps);
    EXPECT_EQ(told, expected.Told);
  }
}

TEST_F(GesturesTest, DragsHaveADirectionAndShortOnesAreTaps) {
  auto* detector = Area->Add<SwipeDetector>();
  using enum SwipeDetector::SwipeDirection;
  std::vector<SwipeDetector::SwipeDirection> steps, whole;
  int taps = 0;
  detector->OnSwipe.AddListener([&](Vector2, auto direction) { steps.push_back(direction); });
  detector->OnEndSwipe.AddListener([&](auto direction) { whole.push_back(direction); });
  detector->OnClick.AddListener([&] { ++taps; });
  // Ends 100 pixels to the right, so the whole swipe is Right although its last step went Left. It
  // also counts as a tap, because here the time decides and not the way.
  Swipe({60, 60, -20});
  EXPECT_EQ(steps.back(), Left);
  EXPECT_EQ(whole, std::vector{Right});
  EXPECT_EQ(taps, 1);
  Touch(TouchPhase::Began, {540, 900});
  Step(0.2);
  Touch(TouchPhase::Ended, {540, 900});
  EXPECT_EQ(taps, 1);
  // The way is equally long on both axes. With the axis setting the component starts with, x
  // decides and gives Right; with both axes allowed the tie goes to y and gives Down.
  EXPECT_EQ(detector->GetDirection({}, {3, -3}), Right);
  detector->Axis = SwipeDetector::SwipeAxis::BothAxis;
  EXPECT_EQ(detector->GetDirection({}, {3, -3}), Down);
}

// Hiding takes 0.1 seconds here, so a hide stays under way for a while and a test has to wait
// before it finds the panel inactive.
struct DrawerPanel : UIPanel {
  Task<> ShowInternalAsync(CancelToken) override { co_return; }
  Task<> HideInternalAsync(CancelToken token) override { co_await Delay(0.1, token); }
  Task<> ButtonSelectHideInternalAsync(CancelToken) override { co_return; }
};

TEST_F(GesturesTest, APanelThatIsPulledFarEnoughAwayHides) {
  Area->Add<DrawerPanel>();
  SceneObject* handle = CreateUi("handle", Area);
  handle->Add<Graphic>();
  auto* swipe = handle->Add<PanelSwipeController>();
  auto* target = RectTransform::Of(CreateUi("target", Area));
  swipe->TargetPanel = target;
  swipe->Along = Axis::Vertical;
  Step();
  Drag("handle", {0, 300});
  EXPECT_TRUE(Area->IsActive());
  Touch(TouchPhase::Began, {540, 960});
  Touch(TouchPhase::Moved, {540, 860});
  EXPECT_EQ(target->AnchoredPosition().Y, -100);
  Touch(TouchPhase::Ended, {540, 860});
  Step(0.2);
  EXPECT_TRUE(Area->IsActive());
  EXPECT_EQ(target->AnchoredPosition().Y, 0);
  Drag("handle", {0, -250});
  EXPECT_SOON(*this, !Area->IsActive());
  EXPECT_EQ(target->AnchoredPosition().Y, 0);
}

TEST_F(GesturesTest, OneFingerDragsAndTwoPinch) {
  auto* detector = Area->Add<GestureDetector>();
  Vector2 dragged;
  float pinched = 0;
  detector->DragObservable().Subscribe(detector, [&](Vector2 way) { dragged += way; });
  detector->PinchObservable().Subscribe(detector, [&](float way) { pinched += way; });
  Touch(TouchPhase::Began, {500, 900});
  Touch(TouchPhase::Moved, {500, 940});
  Touch(TouchPhase::Moved, {500, 990});
  // The finger goes 90 pixels in all, but the first 40 may be used up in recognising the drag, so
  // only the last 50 are demanded.
  EXPECT_GE(dragged.Y, 50);
  EXPECT_EQ(pinched, 0);
  const Vector2 before = dragged;
  Touch(TouchPhase::Began, {600, 990}, 1);
  // The fingers stood 100 apart, at 500 and 600. Now they are at 470 and 600, 130 apart, which
  // pinches by 30. With two fingers down the same move must add nothing to the drag.
  Touch(TouchPhase::Moved, {470, 990});
  EXPECT_NEAR(pinched, 30, 0.01);
  EXPECT_EQ(dragged, before);
  Touch(TouchPhase::Ended, {600, 990}, 1);
  Touch(TouchPhase::Moved, {480, 990});
  // The second one comes down on something else.
  RectTransform::Of(CreateWidget<Button>("elsewhere", Area)->Owner())->Pin({0, 0}, {}, {200, 200});
  Touch(TouchPhase::Began, {50, 50}, 1);
  // The other finger pressed the button and not the area, so the changed distance between the two
  // is no pinch.
  Touch(TouchPhase::Moved, {490, 990});
  EXPECT_NEAR(pinched, 30, 0.01);
  // The sum stands at 30, so to fall below 0 one step of the wheel has to take off more than 30.
  Input::Current().FeedScroll({0, -1});
  Step();
  EXPECT_LT(pinched, 0) << "the wheel pinches too";
}

TEST_F(GesturesTest, OnlyShortPressesThatRestAreClicks) {
  auto* listener = Area->Add<PointerClickListener>();
  std::string told;
  listener->OnClickedObservable().Subscribe(listener,
                                            [&](const PointerEvent&) { told += "click "; });
  listener->OnDoubleClickedObservable().Subscribe(listener,
                                                  [&](const PointerEvent&) { told += "double "; });
  const auto press = [&](double seconds, Vector2 slip = {}) {
    Touch(TouchPhase::Began, {540, 900});
    Step(seconds);
    Touch(TouchPhase::Ended, Vector2{540, 900} + slip);
  };
  press(0.35);
  press(0.1, {8, 8});
  EXPECT_EQ(told, "");
  press(0.05);
  press(0.05);
  EXPECT_EQ(told, "click click double ");
  Step(0.3);
  press(0.05);
  EXPECT_EQ(told, "click click double click ");

  Step(0.3);
  told.clear();
  Touch(TouchPhase::Began, {540, 900});
  // Moves the clock on without a step in between, as one long frame would. These 0.4 seconds are
  // more than the 0.35 that were too long above, yet this press must still be a click.
  GetApp().Time().Advance(0.4);
  Touch(TouchPhase::Ended, {540, 900});
  EXPECT_EQ(told, "click ") << "a slow frame makes no long press of a tap";

  Step(0.3);
  told.clear();
  for (const TouchPhase phase :
       {TouchPhase::Began, TouchPhase::Ended, TouchPhase::Began, TouchPhase::Ended}) {
    // The two presses begin 0.4 seconds apart, more than the pause of 0.3 that parted clicks
    // above, and must still make a double click when single frames take 0.2 seconds.
    GetApp().Time().Advance(0.2);
    Touch(phase, {540, 900});
  }
  EXPECT_EQ(told, "click click double ") << "slow frames make no two taps of a double one";
}

TEST_F(GesturesTest, AHeldButtonTellsOnceOrAgainAndAgain) {
  auto* button = CreateWidget<UIButton>("held", Area);
  std::string told;
  button->OnTap = [&] { told += "tap "; };
  button->OnLongTap = [&] { told += "long "; };
  button->OnLongTapRelease = [&] { told += "release "; };
  const auto hold = [&](double seconds) {
    told.clear();
    Drag("held", {}, seconds);
    return told;
  };
  EXPECT_EQ(hold(0.1), "tap ");
  EXPECT_EQ(hold(3), "long release ");
  told.clear();
  Drag("held", {400, 0}, 0.1);
  EXPECT_EQ(told, "") << "slid off";
  for (const Key key : {Key::Tab, Key::Enter}) {
    Input::Current().FeedKey(key, true);
    Input::Current().FeedKey(key, false);
    Step();
  }
  EXPECT_EQ(told, "tap ");
  button->EnableContinueAct();
  // With 0.3 seconds between them, three long taps fit into a hold of one second and a fourth does
  // not. The release is still told once, at the end.
  button->LongPressIntervalSeconds = 0.3f;
  EXPECT_EQ(hold(1), "long long long release ");
  // A button that is switched off from within its own callback has lost its press, so neither the
  // release nor a tap may follow. The new callback writes nothing itself.
  button->OnLongTap = [&] { button->SetInteractable(false); };
  EXPECT_EQ(hold(1), "");
}

// How a finger can lose what it rests on.
struct Loss {
  const char* How;
  std::function<void()> Happens, IsOver;
};

TEST_F(GesturesTest, APressThatIsLostIsNeitherATapNorALongOne) {
  SceneObject* cover = nullptr;
  const std::vector<Loss> losses = {
      {"hidden", [&] { Area->SetActive(false); }, [&] { Area->SetActive(true); }},
      {"covered",
       [&] {
         cover = CreateUi("cover", Canvas::Create("Above", 5)->Owner());
         cover->Add<Graphic>();
         RectTransform::Of(cover)->Stretch();
       },
       [&] { Destroy(cover->Root()); }},
      {"turned", [] { Screen::Current().Turn(ScreenOrientation::LandscapeLeft); },
       [] { Screen::Current().Turn(ScreenOrientation::Portrait); }},
      {"out of focus", [] { Input::Current().Reset(); }, [] {}}};
  std::string told;
  const auto tell = [&told](const char* what) { return [&told, what] { told += what; }; };
  const std::vector<std::function<void(SceneObject*)>> kinds = {
      [&](SceneObject* held) {
        auto* button = held->Add<UIButton>();
        button->OnTap = tell("tap ");
        button->OnLongTap = tell("long tap ");
      },
      [&](SceneObject* held) {
        auto* toggle = held->Add<UIToggle>();
        toggle->OnTap = tell("toggle ");
        toggle->OnLongTap = tell("long toggle ");
      },
      [&](SceneObject* held) {
        auto* listener = held->Add<PointerClickListener>();
        listener->OnClickedObservable().Subscribe(listener, tell("click "));
      },
      [&](SceneObject* held) {
        held->Add<Button>()->OnClick.AddListener(tell("repeated "));
        held->Add<RepeatButtonTapper>();
      },
      [&](SceneObject* held) {
        auto* area = held->Add<TouchDetector>();
        area->OnReleased.Subscribe(area, tell("released "));
      }};
  for (const Loss& loss : losses) {
    for (const auto& add : kinds) {
      // In the short round the finger lifts during the loss and once more after it, soon enough to
      // pass for a tap. In the long round it stays down through 2 seconds of loss and 2 more, long
      // enough for a long tap and for the repeated clicks that start after 1 second.
      for (const double seconds : {0.02, 2.0}) {
        SceneObject* held = CreateUi("held", Area);
        held->Add<Graphic>();
        RectTransform::Of(held)->Stretch();
        add(held);
        Step();
        Touch(TouchPhase::Began, {540, 960});
        loss.Happens();
        Step(seconds);
        if (seconds < 1) Touch(TouchPhase::Ended, {540, 960});
        loss.IsOver();
        Step(seconds);
        Touch(TouchPhase::Ended, {540, 960});
        if (const auto* area = held->Get<TouchDetector>()) {
          EXPECT_EQ(area->CurrentStatus, TouchDetector::TouchStatus::None) << loss.How;
        }
        EXPECT_EQ(std::exchange(told, ""), "") << loss.How << " for " << seconds;
        Destroy(held);
        Step();
      }
    }
  }
}

TEST_F(GesturesTest, ADragThatIsLostLeavesNothingHalfway) {
  auto* swipe = Area->Add<SwipeClose>();
  int ends = 0;
  swipe->OnEndSwipe.AddListener([&] { ++ends; });
  auto* list = CreateWidget<ScrollView>("list", Area);
  auto* wheel = CreateWidget<ScrollSnap>("wheel", Area);
  wheel->SetItems({"one", "two", "three"});
  const float rest = wheel->Content()->AnchoredPosition().Y;
  SceneObject* drawer = CreateUi("drawer", Area);
  drawer->Add<DrawerPanel>();
  SceneObject* handle = CreateUi("handle", drawer);
  handle->Add<Graphic>();
  auto* pull = handle->Add<PanelSwipeController>();
  auto* target = RectTransform::Of(CreateUi("target", drawer));
  pull->TargetPanel = target;
  pull->Along = Axis::Vertical;
  auto* slider = CreateWidget<Slider>("slider", Area);
  slider->OnDragEnded.AddListener([] { ADD_FAILURE() << "as if the user had chosen"; });
  const std::vector<SceneObject*> dragged = {list->Owner(), wheel->Owner(), handle,
                                             slider->Owner()};

  for (const Loss& loss :
       {Loss{"hidden", [&] { Area->SetActive(false); }, [&] { Area->SetActive(true); }},
        Loss{"out of focus", [] { Input::Current().Reset(); }, [] {}}}) {
    const auto lose = [&](SceneObject* object, Vector2 way) {
      // Leaves one object in the way of the finger. With nullptr none is left, and the drag lands
      // on the area itself, where SwipeClose listens.
      for (SceneObject* each : dragged) each->SetActive(each == object);
      Step();
      constexpr Vector2 start{540, 960};
      Touch(TouchPhase::Began, start);
      Touch(TouchPhase::Moved, start + way / 2);
      Touch(TouchPhase::Moved, start + way);
      loss.Happens();
      Step();
      Touch(TouchPhase::Ended, start + way);
      loss.IsOver();
      Step(2);
    };
    lose(nullptr, {-60, 0});
    // The loss has to end the swipe exactly once, and the release that comes after it must not end
    // it again. 60 pixels stay short of the 100 that would close.
    EXPECT_EQ(std::exchange(ends, 0), 1) << loss.How;
    lose(list->Owner(), {0, -140});
    EXPECT_FALSE(list->IsDragging()) << loss.How;
    EXPECT_NEAR(list->Content()->AnchoredPosition().Y, 0, 0.01) << loss.How;
    lose(wheel->Owner(), {0, 40});
    EXPECT_NEAR(wheel->Content()->AnchoredPosition().Y, rest, 0.01) << loss.How;
    lose(handle, {0, -250});
    EXPECT_EQ(target->AnchoredPosition().Y, 0) << loss.How;
    EXPECT_TRUE(drawer->IsActive()) << loss.How;
    lose(slider->Owner(), {60, 0});
    EXPECT_FALSE(slider->IsDragging()) << loss.How;
  }
}

TEST_F(GesturesTest, AHeldButtonClicksOn) {
  auto* button = CreateWidget<Button>("repeated", Area);
  button->Owner()->Add<RepeatButtonTapper>();
  int clicks = 0;
  button->OnClick.AddListener([&] { ++clicks; });
  // 1.5 seconds lie midway between the third repeat at 1.4 and a next one at 1.6, so the length of
  // a frame does not change the count.
  Drag("repeated", {}, 1.5);
  // After 1, 1.2 and 1.4 seconds, and on release.
  EXPECT_EQ(clicks, 4);
}

}  // namespace
}  // namespace Zorvan
