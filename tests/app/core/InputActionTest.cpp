/*
 * Feeds keys, sticks, touches and hand controllers into the input system and checks which actions
 * report a change, and with which value. The fixture starts a main system with just an
 * InputManager and collects moves, looks and long clicks from its observables. Input is fed first
 * and takes effect in the next step, so feeding twice without a step puts both changes into one
 * frame. Take() empties a collected list, which lets a test check one stage at a time.
 */
#include <gmock/gmock.h>

#include "app/core/MainSystem.h"
#include "app/core/Startup.h"
#include "app/core/input/InputManager.h"
#include "app/core/input/OnScreenStickExt.h"
#include "app/core/unused/MultiTouchDebugger.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/InputField.h"
#include "tests/support/AppTest.h"

namespace Zorvan {

// GoogleTest finds this by argument-dependent lookup, so it has to stay outside the unnamed
// namespace. With it a failed comparison prints coordinates instead of raw bytes.
void PrintTo(const Vector2& vector, std::ostream* out) {
  *out << "(" << vector.X << ", " << vector.Y << ")";
}

namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class InputActionTest : public AppTest {
 protected:
  InputActionTest() {
    Startup::StartUp(
        [](MainSystem& main) { main.InputManager = main.Owner()->Add<InputManager>(); });
    Manager().OnMoveInputObservable().Subscribe(
        [this](const InputContext& context) { _moves.push_back(context.Value); });
    Manager().OnLookInputObservable().Subscribe([this](const InputContext& context) {
      // The Started phase is dropped, so _looks holds what follows: the turns themselves and the
      // closing zero.
      if (context.Phase != InputPhase::Started) _looks.push_back(context.Value);
    });
    Manager().OnLongClickedObservable().Subscribe(
        [this](Vector2 position) { _longClicks.push_back(position); });
    Step();
  }

  InputManager& Manager() { return *MainSystem::Instance()->InputManager; }
  // Steps once per change, so two calls in a row are never merged into one frame.
  void Feed(Key key, bool isDown) {
    Input::Current().FeedKey(key, isDown);
    Step();
  }
  void Touch(TouchPhase phase, Vector2 position) {
    // Touches are fed as the finger that stands for the mouse, which lets the same helper serve
    // the mouse, long click and stick tests.
    Input::Current().FeedTouch(Input::MouseFinger, phase, position);
    Step();
  }
  static std::vector<Vector2> Take(std::vector<Vector2>& values) {
    return std::exchange(values, {});
  }

  std::vector<Vector2> _moves, _looks, _longClicks;
};

TEST_F(InputActionTest, AGamepadMovesAndLooksAsFarAtAnyFrameRate) {
  Input::Current().FeedSticks({.Left = {0, 1}, .Right = {1, 0}});
  Step();
  EXPECT_THAT(_moves, ElementsAre(Vector2{0, 1}));
  const float inAFrame = Manager().Actions().Player.Look.Value().X;
  EXPECT_GT(inAFrame, 1);
  // One frame that lasts three times as long must turn the view three times as far, so the turn
  // per second is the same at any frame rate.
  GetApp().Time().Advance(3 * FrameTime);
  GetApp().RunFrame();
  EXPECT_NEAR(Manager().Actions().Player.Look.Value().X, 3 * inAFrame, 0.01);
}

TEST_F(InputActionTest, KeysMoveThePlayerUnlessTheyAreTyped) {
  SceneObject* canvas = Canvas::Create("canvas")->Owner();
  CreateWidget<Button>("button", canvas);
  Step();
  // A pressed button must not keep the keys from the player. The input field further down does.
  Press("button");
  Feed(Key::W, true);
  // The key stays down over many frames, yet the list below has a single {0, 1}: a move is
  // reported when the value changes, not in each frame.
  Step(1);
  Feed(Key::D, true);
  Feed(Key::W, false);
  Feed(Key::D, false);
  // Two keys together give a vector of length 1 (0.5 + 0.5 under the root), so walking diagonally
  // is no faster than walking straight.
  const float diagonal = std::sqrt(0.5f);
  EXPECT_THAT(Take(_moves), ElementsAre(Vector2{0, 1}, Vector2{diagonal, diagonal}, Vector2{1, 0},
                                        Vector2{0, 0}));

  // Either hand steers, and neither stops the other.
  Feed(Key::W, true);
  // W already points up, so pressing and releasing Up changes nothing. Six key changes therefore
  // give four moves.
  Feed(Key::Up, true);
  Feed(Key::Up, false);
  Feed(Key::Left, true);
  Feed(Key::Left, false);
  Feed(Key::W, false);
  EXPECT_THAT(Take(_moves), ElementsAre(Vector2{0, 1}, Vector2{-diagonal, diagonal}, Vector2{0, 1},
                                        Vector2{0, 0}));

  Destroy(Find("button"));
  CreateWidget<InputField>("chatField", canvas);
  Step();
  Press("chatField");
  Feed(Key::W, true);
  EXPECT_THAT(_moves, IsEmpty());
}

TEST_F(InputActionTest, AMovementEndsWithTheInput) {
  Feed(Key::W, true);
  // The key is still down, so the zero comes from switching the manager off. Without it the player
  // would go on walking.
  Manager().SetEnabled(false);
  Step();
  EXPECT_THAT(Take(_moves), ElementsAre(Vector2{0, 1}, Vector2{0, 0}));
  Manager().SetEnabled(true);
  // The held key counts again once the manager is back, without a new press.
  Step();
  EXPECT_THAT(Take(_moves), ElementsAre(Vector2{0, 1}));
  // W is no key of this scheme, so choosing it ends the movement although the key is still held.
  Manager().Actions().ControlScheme = "Gamepad";
  Step();
  EXPECT_THAT(Take(_moves), ElementsAre(Vector2{0, 0}));
}

TEST_F(InputActionTest, TheMouseTurnsTheViewWhileItsButtonIsHeld) {
  Input::Current().FeedPointer({300, 300});
  Step();
  // The pointer travels 200 to each side with no button down, and the view must not follow.
  Input::Current().FeedPointer({500, 500});
  Step();
  EXPECT_THAT(_looks, IsEmpty());
  Touch(TouchPhase::Began, {500, 500});
  Touch(TouchPhase::Moved, {510, 500});
  Touch(TouchPhase::Moved, {520, 500});
  Touch(TouchPhase::Ended, {520, 500});
  // Each move of 10 turns the view by 5, and the release reports the final zero.
  EXPECT_THAT(Take(_looks), ElementsAre(Vector2{5, 0}, Vector2{5, 0}, Vector2{0, 0}));
}

// Notes what it hears, by the names of the actions.
struct UiListener : ZorvanInputAction::IUIActions {
  void OnNavigate(const InputContext& context) override { Note("Navigate", context); }
  void OnCancel(const InputContext& context) override { Note("Cancel", context); }
  void OnPoint(const InputContext& context) override { Note("Point", context); }
  void OnClick(const InputContext& context) override { Note("Click", context); }
  void OnLongClick(const InputContext& context) override { Note("LongClick", context); }
  void OnScrollWheel(const InputContext& context) override { Note("ScrollWheel", context); }
  void OnMiddleClick(const InputContext& context) override { Note("MiddleClick", context); }
  void OnRightClick(const InputContext& context) override { Note("RightClick", context); }
  void OnTrackedDevicePosition(const InputContext& context) override { Note("Place", context); }
  void OnTrackedDeviceOrientation(const InputContext& context) override { Note("Turn", context); }
  void Note(const std::string& name, const InputContext& context) {
    // Keeps one entry per performed change and leaves out the Started and Canceled phases.
    if (context.Phase == InputPhase::Performed) Heard.push_back(name);
  }

  std::vector<std::string> Heard;
};

TEST_F(InputActionTest, AMapIsHeardAsAWholeAndSwitchedOffAlone) {
  UiListener listener;
  ZorvanInputAction& actions = Manager().Actions();
  // Adding the same listener twice must not double what it hears, as the single "Navigate" below
  // shows.
  for (int i = 0; i < 2; ++i) actions.UI.AddCallbacks(&listener);
  const auto heard = [&] {
    Step();
    return std::exchange(listener.Heard, {});
  };
  Input& input = Input::Current();
  input.FeedSticks({.Pad = {0, 1}});
  EXPECT_THAT(heard(), ElementsAre("Navigate"));
  input.FeedKey(Key::MouseRight, true);
  input.FeedKey(Key::MouseMiddle, true);
  // The right button was fed first but is heard second: within a frame the actions report in the
  // order of the map, not of the input.
  EXPECT_THAT(heard(), ElementsAre("MiddleClick", "RightClick"));
  // One controller state feeds three actions at once: the trigger clicks, and the position and the
  // orientation are reported separately.
  input.FeedHand(HandController{.IsTriggerPulled = true, .Position = {0, 0, 2}});
  EXPECT_THAT(heard(), ElementsAre("Click", "Place", "Turn"));
  EXPECT_EQ(actions.UI.TrackedDevicePosition.Value().Place(), Vector3(0, 0, 2));

  actions.UI.Disable();
  input.FeedSticks({.Pad = {1, 0}, .Joystick = {0, 1}});
  EXPECT_THAT(heard(), IsEmpty());
  // The list has been collecting since the test began, so this also shows that the pad's input for
  // Navigate moved nobody.
  EXPECT_THAT(Take(_moves), ElementsAre(Vector2{0, 1})) << "of the other map";
  Manager().SetEnabled(false);
  Manager().SetEnabled(true);
  // The pad is still held, so switching the manager off and on wakes the UI map too, though it had
  // been disabled on its own. Contains leaves room for other held controls that may be heard
  // again.
  EXPECT_THAT(heard(), testing::Contains("Navigate"));
  // Disables the map from inside its own report. The right button's change in the same frame then
  // has to go unheard.
  actions.UI.Navigate.OnChanged().Subscribe(&Manager(), [&] { actions.UI.Disable(); });
  input.FeedSticks({.Pad = {0, -1}});
  input.FeedKey(Key::MouseRight, false);
  EXPECT_THAT(heard(), ElementsAre("Navigate")) << "the first one's receiver switches it off";
  actions.UI.Enable();
  // One removal is expected to be enough, even though the listener was added twice.
  actions.UI.RemoveCallbacks(&listener);
  input.FeedSticks({});
  EXPECT_THAT(heard(), IsEmpty());
}

TEST_F(InputActionTest, ABindingIsFoundByItsPathOrItsScheme) {
  ZorvanInputAction& actions = Manager().Actions();
  const auto found = actions.FindBinding("<Gamepad>/dpad");
  EXPECT_EQ(found.Action, &actions.UI.Navigate);
  // Index counts within the found action's own bindings, not across the whole asset.
  EXPECT_EQ(found.Action->Bindings()[found.Index].Scheme, "Gamepad");
  EXPECT_EQ(actions.FindBinding("nothing").Action, nullptr);
  EXPECT_TRUE(actions.Contains(actions.UI.RightClick));
  // Membership goes by the action object itself, so a new one that merely bears the name "Move" is
  // not contained.
  EXPECT_FALSE(actions.Contains(InputAction("Move", InputActionType::Value, {})));
  // No device is without its controls.
  for (const InputControlScheme& scheme : ZorvanInputAction::ControlSchemes) {
    // A scheme name works as a search term as well as a path does, and a null Action would mean a
    // scheme without a binding.
    EXPECT_NE(actions.FindBinding(scheme.Name).Action, nullptr) << scheme.Name;
  }
}

TEST_F(InputActionTest, AFingerThatStaysDownIsOneLongClick) {
  Touch(TouchPhase::Began, {100, 200});
  Touch(TouchPhase::Ended, {100, 200});
  // Time that passes after an early release must not complete the click.
  Step(1);
  EXPECT_THAT(_longClicks, IsEmpty());
  Touch(TouchPhase::Began, {100, 200});
  // The finger rests for longer than a long click needs, yet the list below has one entry: neither
  // the extra time nor the release adds another.
  Step(2);
  Touch(TouchPhase::Ended, {100, 200});
  EXPECT_THAT(_longClicks, ElementsAre(Vector2{100, 200}));
}

TEST_F(InputActionTest, AStickThatWasHiddenInAHandComesBackAtRest) {
  SceneObject* handle = CreateUi("stick", Canvas::Create("canvas")->Owner());
  handle->Add<Image>();
  handle->Add<OnScreenStickExt>();
  Step();
  const Vector2 rest = RectTransform::Of(handle)->AnchoredPosition();

  Touch(TouchPhase::Began, {540, 960});
  Touch(TouchPhase::Moved, {540, 985});
  Touch(TouchPhase::Moved, {940, 960});
  // The handle's reach is 50, so a drag of 25 gives 0.5. A drag of 400 is held at the edge and
  // gives 1, with the handle 50 from its rest.
  EXPECT_THAT(Take(_moves), ElementsAre(Vector2{0, 0.5f}, Vector2{1, 0}));
  EXPECT_EQ(RectTransform::Of(handle)->AnchoredPosition(), rest + (Vector2{50, 0}));
  // Hiding the stick in mid-drag has to report a zero, or the last full push would go on.
  handle->SetActive(false);
  Step();
  handle->SetActive(true);
  // The finger never lifted, but the stick has let go of it: the move after reappearing adds no
  // value and leaves the handle at rest.
  Touch(TouchPhase::Moved, {940, 900});
  EXPECT_THAT(Take(_moves), ElementsAre(Vector2{0, 0}));
  EXPECT_EQ(RectTransform::Of(handle)->AnchoredPosition(), rest);
}

TEST_F(InputActionTest, OneFingerCanPlayAPinch) {
  auto* debugger = SceneObject::Create("debugger")->Add<MultiTouchDebugger>();
  Step();
  debugger->CalcDebugPinchInput({.Phase = TouchPhase::Moved, .Position = {440, 1400}});
  debugger->CalcDebugPinchInput({.Phase = TouchPhase::Ended, .Position = {440, 1400}});
  // The first two entries come from the move: the finger, and a second one opposite it, with {540,
  // 1440} halfway between them. At the end both points fall together on the finger.
  EXPECT_THAT(debugger->Touches(), ElementsAre(Vector2{440, 1400}, Vector2{640, 1480},
                                               Vector2{440, 1400}, Vector2{440, 1400}));
}

}  // namespace
}  // namespace Zorvan
