/*
 * Ties the named actions to small functions that read the keys, mouse, fingers, sticks and XR
 * hand. The constructors only store these readers; Update then passes each action of an enabled
 * map the chosen control scheme. Values of the on-screen sticks are kept in the object itself and
 * reach the actions through readers that refer back to it. The lookup methods walk the same two
 * maps, the player's before the UI's.
 */
#include "app/core/input/ZorvanInputAction.h"

#include <algorithm>
#include <iterator>

#include "engine/core/App.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

namespace {

constexpr std::string_view Any;
constexpr std::string_view Keyboard = ZorvanInputAction::KeyboardMouseScheme.Name;
constexpr std::string_view Gamepad = ZorvanInputAction::GamepadScheme.Name;
constexpr std::string_view Fingers = ZorvanInputAction::TouchScheme.Name;
constexpr std::string_view Joystick = ZorvanInputAction::JoystickScheme.Name;
constexpr std::string_view XR = ZorvanInputAction::XRScheme.Name;

constexpr double LongClickTime = 0.4;
// A drag of 10 units turns the look by 5.
constexpr float MouseLookFactor = 0.5f;
constexpr float StickLookSpeed = 400;

// Both key sets share this shape, so one member pointer picks the same direction from each.
struct DirectionKeys {
  Key Up, Down, Left, Right;
};
constexpr DirectionKeys Letters{Key::W, Key::S, Key::A, Key::D};
constexpr DirectionKeys Arrows{Key::Up, Key::Down, Key::Left, Key::Right};

bool IsTyping() {
  // Nothing selected, or something selected without an input field, counts as not typing.
  const SceneObject* selected = EventSystem::Current().Selected();
  const auto* field = selected ? selected->Get<InputField>() : nullptr;
  return field && field->IsEditing();
}

// Two keys at once are no faster than one, and one that is held goes on when another is let go.
// Letters that are typed move nobody.
Vector2 Direction() {
  if (IsTyping()) return {};
  const auto held = [](Key DirectionKeys::*key) {
    const Input& input = Input::Current();
    // A letter and an arrow for the same direction count once, so W with Up still gives 1.
    return input.IsDown(Letters.*key) || input.IsDown(Arrows.*key) ? 1.f : 0.f;
  };
  // Opposite keys cancel out: Left with Right gives 1 - 1 = 0.
  const Vector2 direction{held(&DirectionKeys::Right) - held(&DirectionKeys::Left),
                          held(&DirectionKeys::Up) - held(&DirectionKeys::Down)};
  const float length = direction.Length();
  // W with D gives (1, 1) of length 1.41, which becomes about (0.71, 0.71). With no key held the
  // length is 0, and the test also keeps it from being a divisor.
  return length > 1 ? direction / length : direction;
}

// A button as a stick-like value: x is 1 while pressed and y stays 0.
Vector2 Pressed(bool isPressed) {
  return {isPressed ? 1.f : 0.f, 0};
}

// Only the key is captured; the input is looked up anew at each read.
std::function<InputValue()> Held(Key key) {
  return [key] { return Pressed(Input::Current().IsDown(key)); };
}

// Gives the first touch that is down, or null. The pointer leads into the current touches, so use
// it at once and do not keep it.
const Touch* FingerDown() {
  for (const Touch& touch : Input::Current().Touches()) {
    if (touch.IsDown()) return &touch;
  }
  return nullptr;
}

// The mouse is listed among the touches under a finger number of its own. The flag separates it
// from real fingers, so that Click can have one binding for each.
bool IsDown(bool isMouse) {
  return std::ranges::any_of(Input::Current().Touches(), [isMouse](const Touch& touch) {
    return touch.IsDown() && (touch.Finger == Input::MouseFinger) == isMouse;
  });
}

// While its button is held; a drag on a canvas is meant for the canvas.
Vector2 MouseDrag() {
  if (!Input::Current().HasMouse() || EventSystem::Current().IsOverUi(Input::MouseFinger))
    return {};
  // Only the first touch that is down is looked at: when a real finger comes before the mouse in
  // the list, the drag is zero.
  const Touch* touch = FingerDown();
  return touch && touch->Finger == Input::MouseFinger ? touch->Delta : Vector2{};
}

// Looking is a way a frame, like a drag; a stick that is held stands for a steady one.
Vector2 SteadyLook(Vector2 tilt) {
  // Scaling by the frame's time makes the turn independent of the frame rate: full tilt with a
  // delta of 0.02 gives 400 * 0.02 = 8. The delta is unscaled, so slowed game time does not slow
  // the look.
  return tilt * (StickLookSpeed * App::Current().Time().UnscaledDelta());
}

// The member pointer chooses the stick once; its tilt is fetched at each read.
std::function<InputValue()> Tilt(Vector2 GamepadSticks::*stick) {
  return [stick] { return Input::Current().Sticks().*stick; };
}

// Without a tracked hand the reader is not called and a default value is given. It is a plain
// function pointer, so the lambdas passed in cannot capture anything.
std::function<InputValue()> Hand(InputValue (*read)(const HandController&)) {
  return [read] {
    const std::optional<HandController>& hand = Input::Current().Hand();
    return hand ? read(*hand) : InputValue();
  };
}

// The one on the screen counts before the one in the hands.
std::function<InputValue()> LeftStickOf(const ZorvanInputAction& actions) {
  // Holds a reference, so the actions object must outlive the reader and stay at its address. An
  // on-screen stick at exactly zero leaves the choice to the gamepad.
  return [&actions] {
    const Vector2 onScreen = actions.LeftStick;
    return onScreen != Vector2() ? onScreen : Input::Current().Sticks().Left;
  };
}

}  // namespace

// LeftStick and RightStick are declared after both maps and are not constructed yet at this point.
// The readers may therefore keep the reference here, but must not be called before the whole
// object is built.
ZorvanInputAction::PlayerActions::PlayerActions(const ZorvanInputAction& actions)
    : ReceivedActionMap("Player"),
      Move{"Move",
           InputActionType::PassThrough,
           {{"<Gamepad>/leftStick", Gamepad, LeftStickOf(actions)},
            {"<Keyboard>/directions", Keyboard, Direction},
            {"<XRController>/stick", XR, Hand([](auto& hand) { return InputValue(hand.Stick); })},
            {"<Joystick>/stick", Joystick, Tilt(&GamepadSticks::Joystick)}}},
      Look{"Look",
           InputActionType::Value,
           {{"<Screen>/rightStick", Gamepad, [&actions] { return actions.RightStick; }},
            {"<Gamepad>/rightStick", Gamepad,
             [] { return SteadyLook(Input::Current().Sticks().Right); }, true},
            {"<Joystick>/hat", Joystick, [] { return SteadyLook(Input::Current().Sticks().Hat); },
             true},
            {"<Mouse>/delta", Any, [] { return MouseDrag() * MouseLookFactor; }, true}}} {
  Add(Move, &IPlayerActions::OnMove);
  Add(Look, &IPlayerActions::OnLook);
}

ZorvanInputAction::UIActions::UIActions(const ZorvanInputAction& actions)
    : ReceivedActionMap("UI"),
      Navigate{"Navigate",
               InputActionType::PassThrough,
               {{"<Gamepad>/leftStick", Gamepad, LeftStickOf(actions)},
                {"<Screen>/rightStick", Gamepad, [&actions] { return actions.RightStick; }},
                {"<Gamepad>/rightStick", Gamepad, Tilt(&GamepadSticks::Right)},
                {"<Gamepad>/dpad", Gamepad, Tilt(&GamepadSticks::Pad)},
                {"<Joystick>/stick", Joystick, Tilt(&GamepadSticks::Joystick)},
                {"<Keyboard>/directions", Keyboard, Direction}}},
      // A gamepad's B is the back key too.
      Cancel{"Cancel", InputActionType::Value, {{"*/{Cancel}", Any, Held(Key::Escape)}}},
      Point{
          "Point",
          InputActionType::PassThrough,
          {{"<Mouse>/position", Keyboard, [] { return Input::Current().MousePosition(); }},
           {"<Touchscreen>/position", Fingers, [] { return Input::Current().FingerPosition(); }}}},
      Click{"Click",
            InputActionType::PassThrough,
            {{"<Mouse>/leftButton", Keyboard, [] { return Pressed(IsDown(true)); }},
             {"<Touchscreen>/press", Fingers, [] { return Pressed(IsDown(false)); }},
             {"<XRController>/trigger", XR,
              Hand([](auto& hand) { return InputValue(Pressed(hand.IsTriggerPulled)); })}}},
      LongClick{"LongClick",
                InputActionType::PassThrough,
                {{"<Pointer>/position", Any,
                  [] { return FingerDown() ? FingerDown()->Position : Vector2{}; }}},
                LongClickTime},
      ScrollWheel{"ScrollWheel",
                  InputActionType::PassThrough,
                  {{"<Mouse>/scroll", Keyboard, [] { return Input::Current().Scroll(); }, true}}},
      MiddleClick{"MiddleClick",
                  InputActionType::PassThrough,
                  {{"<Mouse>/middleButton", Keyboard, Held(Key::MouseMiddle)}}},
      RightClick{"RightClick",
                 InputActionType::PassThrough,
                 {{"<Mouse>/rightButton", Keyboard, Held(Key::MouseRight)}}},
      TrackedDevicePosition{"TrackedDevicePosition",
                            InputActionType::PassThrough,
                            {{"<XRController>/devicePosition", XR,
                              Hand([](auto& hand) { return InputValue(hand.Position); })}}},
      TrackedDeviceOrientation{"TrackedDeviceOrientation",
                               InputActionType::PassThrough,
                               {{"<XRController>/deviceRotation", XR,
                                 Hand([](auto& hand) { return InputValue(hand.Rotation); })}}} {
  // A new action needs its own line here to be paired with a receiver's method.
  Add(Navigate, &IUIActions::OnNavigate);
  Add(Cancel, &IUIActions::OnCancel);
  Add(Point, &IUIActions::OnPoint);
  Add(Click, &IUIActions::OnClick);
  Add(LongClick, &IUIActions::OnLongClick);
  Add(ScrollWheel, &IUIActions::OnScrollWheel);
  Add(MiddleClick, &IUIActions::OnMiddleClick);
  Add(RightClick, &IUIActions::OnRightClick);
  Add(TrackedDevicePosition, &IUIActions::OnTrackedDevicePosition);
  Add(TrackedDeviceOrientation, &IUIActions::OnTrackedDeviceOrientation);
}

InputAction* ZorvanInputAction::FindAction(std::string_view name) {
  for (InputActionMap* map : Maps()) {
    for (InputAction* action : map->Actions()) {
      // The whole name must match, so "Click" does not find LongClick. A bare name that both maps
      // had would give the player's action; the form with the map's name tells them apart.
      if (name == action->Name() || name == map->Name() + "/" + action->Name()) return action;
    }
  }
  return nullptr;
}

// The pointers lead to actions owned by this object and must not be used after it is gone.
std::vector<InputAction*> ZorvanInputAction::Actions() {
  std::vector<InputAction*> all;
  for (InputActionMap* map : Maps()) std::ranges::copy(map->Actions(), std::back_inserter(all));
  return all;
}

std::vector<InputBinding> ZorvanInputAction::Bindings() {
  std::vector<InputBinding> all;
  for (InputAction* action : Actions())
    std::ranges::copy(action->Bindings(), std::back_inserter(all));
  return all;
}

ZorvanInputAction::FoundBinding ZorvanInputAction::FindBinding(std::string_view pathOrScheme) {
  for (InputAction* action : Actions()) {
    // Kept in a local, so that the found iterator and begin() belong to the same vector when the
    // index is taken.
    const std::vector<InputBinding> bindings = action->Bindings();
    const auto found = std::ranges::find_if(bindings, [&](const InputBinding& binding) {
      return binding.Path == pathOrScheme || binding.Scheme == pathOrScheme;
    });
    // "<Gamepad>/dpad" gives Navigate with index 3, as its fourth binding. A scheme name stops at
    // the first action that has a binding of that scheme.
    if (found != bindings.end()) return {int(found - bindings.begin()), action};
  }
  // Without a match the index is -1 and the action null, so check before using either.
  return {};
}

void ZorvanInputAction::Update() {
  for (InputActionMap* map : Maps()) {
    // The map is asked again before each action, so once it is switched off midway, the rest of
    // its actions are left out in this same call.
    for (InputAction* action : map->Actions()) {
      // A receiver may switch its map off.
      if (map->IsEnabled()) action->Update(ControlScheme);
    }
  }
}

void ZorvanInputAction::Enable() {
  for (InputActionMap* map : Maps()) map->Enable();
}

void ZorvanInputAction::Disable() {
  for (InputActionMap* map : Maps()) map->Disable();
}

}  // namespace Zorvan
