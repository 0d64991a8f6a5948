#include "app/core/input/ZorvanInputAction.h"

#include "engine/core/App.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"
#include "engine/ui/InputField.h"

namespace Zorvan {

namespace {

constexpr const char* Keyboard = "Keyboard&Mouse";
constexpr const char* Gamepad = "Gamepad";

constexpr double LongClickTime = 0.4;
constexpr float MouseLookFactor = 0.5f;
constexpr float GamepadLookSpeed = 400;

struct DirectionKeys {
  Key Up, Down, Left, Right;
};
constexpr DirectionKeys Letters{Key::W, Key::S, Key::A, Key::D};
constexpr DirectionKeys Arrows{Key::Up, Key::Down, Key::Left, Key::Right};

bool IsTyping() {
  const SceneObject* selected = EventSystem::Current().Selected();
  const auto* field = selected ? selected->Get<InputField>() : nullptr;
  return field && field->IsEditing();
}

// Two keys at once are no faster than one. Letters that are typed move nobody.
Vector2 Direction(const DirectionKeys& keys) {
  if (IsTyping()) return {};
  const auto axis = [](Key negative, Key positive) {
    const Input& input = Input::Current();
    return static_cast<float>(input.IsDown(positive)) - static_cast<float>(input.IsDown(negative));
  };
  const Vector2 direction{axis(keys.Left, keys.Right), axis(keys.Down, keys.Up)};
  const float length = direction.Length();
  return length > 1 ? direction / length : direction;
}

Vector2 Pressed(bool isPressed) {
  return {isPressed ? 1.f : 0.f, 0};
}

const Touch* FingerDown() {
  for (const Touch& touch : Input::Current().Touches()) {
    if (touch.IsDown()) return &touch;
  }
  return nullptr;
}

// While its button is held; a drag on a canvas is meant for the canvas.
Vector2 MouseDrag() {
  if (!Input::Current().HasMouse() || EventSystem::Current().IsOverUi(Input::MouseFinger))
    return {};
  const Touch* touch = FingerDown();
  return touch && touch->Finger == Input::MouseFinger ? touch->Delta : Vector2{};
}

// Looking is a way a frame, like a drag; a stick that is held stands for a steady one.
Vector2 GamepadLook() {
  return Input::Current().Sticks().Right *
         (GamepadLookSpeed * App::Current().Time().UnscaledDelta());
}

}  // namespace

ZorvanInputAction::ZorvanInputAction()
    : Player{.Move{"Move",
                   InputActionType::PassThrough,
                   {{Gamepad, [this] { return Left(); }},
                    {Keyboard, [] { return Direction(Letters); }},
                    {Keyboard, [] { return Direction(Arrows); }}}},
             .Look{"Look",
                   InputActionType::Value,
                   {{Gamepad, [this] { return RightStick; }},
                    {Gamepad, GamepadLook, true},
                    {"", [] { return MouseDrag() * MouseLookFactor; }, true}}}},
      UI{.Navigate{"Navigate",
                   InputActionType::PassThrough,
                   {{Gamepad, [this] { return Left(); }},
                    {Gamepad, [this] { return RightStick; }},
                    {Gamepad, [] { return Input::Current().Sticks().Right; }},
                    {Keyboard, [] { return Direction(Letters); }},
                    {Keyboard, [] { return Direction(Arrows); }}}},
         .Cancel{"Cancel",
                 InputActionType::Value,
                 {{"", [] { return Pressed(Input::Current().IsDown(Key::Escape)); }}}},
         .Point{"Point",
                InputActionType::PassThrough,
                {{"", [] { return Input::Current().PointerPosition(); }}}},
         .Click{"Click",
                InputActionType::PassThrough,
                {{"", [] { return Pressed(FingerDown() != nullptr); }}}},
         .LongClick{"LongClick",
                    InputActionType::PassThrough,
                    {{"", [] { return FingerDown() ? FingerDown()->Position : Vector2{}; }}},
                    LongClickTime},
         .ScrollWheel{"ScrollWheel",
                      InputActionType::PassThrough,
                      {{Keyboard, [] { return Input::Current().Scroll(); }, true}}}},
      _all{{"Player", &Player.Move}, {"Player", &Player.Look}, {"UI", &UI.Navigate},
           {"UI", &UI.Cancel},       {"UI", &UI.Point},        {"UI", &UI.Click},
           {"UI", &UI.LongClick},    {"UI", &UI.ScrollWheel}} {}

Vector2 ZorvanInputAction::Left() const {
  return LeftStick != Vector2() ? LeftStick : Input::Current().Sticks().Left;
}

InputAction* ZorvanInputAction::FindAction(std::string_view name) {
  for (const Entry& entry : _all) {
    const std::string_view action = entry.Action->Name();
    if (name == action || name == std::string(entry.Map) + "/" + std::string(action)) {
      return entry.Action;
    }
  }
  return nullptr;
}

void ZorvanInputAction::Update() {
  for (const Entry& entry : _all) entry.Action->Update(ControlScheme);
}

void ZorvanInputAction::Disable() {
  for (const Entry& entry : _all) entry.Action->Cancel();
}

}  // namespace Zorvan
