/*
 * Turns a finger's drag into a stick value no longer than 1. A press records where the finger
 * landed, and each drag hands its offset from there to Move, which shifts the handle and writes
 * the input value. Release sends a zero offset down the same path.
 */
#include "app/core/input/OnScreenStick.h"

#include "app/core/MainSystem.h"
#include "app/core/input/InputManager.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void OnScreenStick::OnCreate() {
  _restPosition = RectTransform::Of(Owner())->AnchoredPosition();
}

void OnScreenStick::OnPointerDown(PointerEvent& event) {
  const auto at = RectTransform::Of(Owner())->Parent()->ToLocal(event.Position);
  if (!at) return;
  _isHeld = true;
  _pressPosition = *at;
}

void OnScreenStick::OnDrag(PointerEvent& event) {
  const auto at = RectTransform::Of(Owner())->Parent()->ToLocal(event.Position);
  if (!_isHeld || !at) return;
  // Measured from the press, not from the handle's centre, so a press off centre does not make it
  // jump.
  const Vector2 offset = *at - _pressPosition;
  const float length = offset.Length();
  Move(length > MovementRange ? offset * (MovementRange / length) : offset);
}

void OnScreenStick::Release() {
  _isHeld = false;
  Move({});
}

void OnScreenStick::Move(Vector2 offset) {
  RectTransform::Of(Owner())->SetAnchoredPosition(_restPosition + offset);
  const Ref<MainSystem> mainSystem = MainSystem::Instance();
  if (!mainSystem || !mainSystem->InputManager) return;
  ZorvanInputAction& actions = mainSystem->InputManager->Actions();
  (_use == StickUse::Move ? actions.LeftStick : actions.RightStick) = offset / MovementRange;
}

}  // namespace Zorvan
