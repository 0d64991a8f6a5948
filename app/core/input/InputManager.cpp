#include "app/core/input/InputManager.h"

#include "engine/core/App.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"

namespace Zorvan {

namespace {

// Seconds that a finger stays down for a long press.
constexpr float HoldTime = 0.4f;
constexpr float MouseLookFactor = 0.5f;

float Axis(Key negative, Key positive) {
  const Input& input = Input::Current();
  return static_cast<float>(input.IsDown(positive)) - static_cast<float>(input.IsDown(negative));
}

// Two keys at once are no faster than one.
Vector2 KeyDirection() {
  const Vector2 direction{Axis(Key::A, Key::D), Axis(Key::S, Key::W)};
  const float length = direction.Length();
  return length > 1 ? direction / length : direction;
}

// While its button is held, and not for a drag on a canvas.
Vector2 MouseDrag() {
  if (!Input::Current().HasMouse() || EventSystem::Current().IsOverUi(Input::MouseFinger)) return {};
  for (const Touch& touch : Input::Current().Touches()) {
    if (touch.Finger == Input::MouseFinger && touch.IsDown()) return touch.Delta;
  }
  return {};
}

}  // namespace

void InputManager::SetEnableMultiTouch(bool enableMultiTouch) {
  EventSystem::Current().IsMultiTouch = enableMultiTouch;
}

void InputManager::OnEachFrame() {
  // Letters that are typed move nobody.
  const bool isTyping = EventSystem::Current().Selected() != nullptr;
  Tell(_onMove, _lastMove, _moveStick == Vector2{} && !isTyping ? KeyDirection() : _moveStick);
  const Vector2 drag = MouseDrag() * MouseLookFactor;
  // A drag turns the view anew in every frame, a stick that stays where it is says nothing new.
  if (_lookStick == Vector2{} && drag == _lastLook && drag != Vector2{}) {
    _onLook.Publish({InputPhase::Performed, drag});
  }
  Tell(_onLook, _lastLook, _lookStick == Vector2{} ? drag : _lookStick);
  LookForLongClick();
}

void InputManager::OnDisabled() {
  Tell(_onMove, _lastMove, {});
  Tell(_onLook, _lastLook, {});
}

void InputManager::Tell(Subject<InputContext>& stream, Vector2& last, Vector2 value) {
  if (value == last) return;
  const InputPhase phase = value == Vector2{}  ? InputPhase::Canceled
                           : last == Vector2{} ? InputPhase::Started
                                               : InputPhase::Performed;
  last = value;
  stream.Publish({phase, value});
  if (phase == InputPhase::Started) stream.Publish({InputPhase::Performed, value});
}

void InputManager::LookForLongClick() {
  const Input& input = Input::Current();
  if (input.FingersDown() == 0) {
    _holdTime = 0;
    _isHeld = false;
    return;
  }
  _holdTime += App::Current().Time().UnscaledDelta();
  if (_isHeld || _holdTime < HoldTime) return;
  _isHeld = true;
  _onLongClicked.Publish(input.PointerPosition());
}

}  // namespace Zorvan
