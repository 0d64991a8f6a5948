/*
 * Drives a stick's handle and one of the two stick values in the input actions from a single
 * offset. Pressing sets the origin, dragging limits the offset to the range, and Release brings
 * both back to zero through Move.
 */
#include "app/core/input/OnScreenStickExt.h"

#include "app/core/MainSystem.h"
#include "app/core/input/InputManager.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void OnScreenStickExt::OnCreate() {
  _restPosition = RectTransform::Of(Owner())->AnchoredPosition();
}

void OnScreenStickExt::OnPointerDown(PointerEvent& event) {
  const auto at = RectTransform::Of(Owner())->Parent()->ToLocal(event.Position);
  if (!at) return;
  _isHeld = true;
  _pressPosition = *at;
}

void OnScreenStickExt::OnDrag(PointerEvent& event) {
  const auto at = RectTransform::Of(Owner())->Parent()->ToLocal(event.Position);
  if (!_isHeld || !at) return;
  const Vector2 offset = *at - _pressPosition;
  const float length = offset.Length();
  // With a range of 50, an offset of (60, 80) has length 100 and becomes (30, 40), which Move
  // writes as (0.6, 0.8).
  Move(length > MovementRange ? offset * (MovementRange / length) : offset);
}

void OnScreenStickExt::Release() {
  _isHeld = false;
  Move({});
}

void OnScreenStickExt::Move(Vector2 offset) {
  RectTransform::Of(Owner())->SetAnchoredPosition(_restPosition + offset);
  const Ref<MainSystem> mainSystem = MainSystem::Instance();
  if (!mainSystem || !mainSystem->InputManager) return;
  ZorvanInputAction& actions = mainSystem->InputManager->Actions();
  (_use == StickUse::Move ? actions.LeftStick : actions.RightStick) = offset / MovementRange;
}

}  // namespace Zorvan
