/*
 * Lets the movement stick appear under the first finger that comes down in its area, and feeds
 * that finger's events to it until it is lifted or canceled. _finger is the shared state: while it
 * is set, other fingers can't take the stick. Presses and lifts also go to the listener for taps
 * on the world, whether the stick uses them or not.
 */
#include "app/ui/global/sticks/StickMoveController.h"

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/ui/gestures/PointerClickListener.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/window/Screen.h"

namespace Zorvan {

namespace {

constexpr float MaxSize_X = 1120;
constexpr float MaxSize_Y = 1480;
constexpr int Half = 5000;

// The master data has it in hundredths of a percent.
float Share(const char* key) {
  // Without master data the share is 5000 / 10000 = 0.5, which makes the upright area 560 by 740.
  const int value = MasterDataManager::HasCurrent()
                        ? MasterDataManager::Current().Basic->GetValueInt(key, Half)
                        : Half;
  return static_cast<float>(value) / 10000;
}

}  // namespace

void StickMoveController::SetPointerListener(PointerClickListener* listener) {
  _pointerListener = listener;
}

void StickMoveController::OnEnabled() {
  _stick->MovementRange = _movementRange;
  ScreenRotate();
  Release();
}

void StickMoveController::ScreenRotate() {
  SetSize(Screen::Current().IsLandscape() ? ScreenType::Horizontal : ScreenType::Vertical);
}

void StickMoveController::SetSize(ScreenType screenType) {
  // On a wide screen the sides change places: the Y share of 1480 gives the width and the X share
  // of 1120 the height.
  RectTransform::Of(Owner())->SetSize(
      screenType == ScreenType::Vertical
          ? Vector2{Share("VERTICAL_SCREEN_STICK_AREA_X") * MaxSize_X,
                    Share("VERTICAL_SCREEN_STICK_AREA_Y") * MaxSize_Y}
          : Vector2{Share("HORIZONTAL_SCREEN_STICK_AREA_Y") * MaxSize_Y,
                    Share("HORIZONTAL_SCREEN_STICK_AREA_X") * MaxSize_X});
}

void StickMoveController::ShowRange(bool isShow) {
  _rangeImage->SetActive(isShow);
}

void StickMoveController::Release() {
  _finger.reset();
  _moveControl->SetAnchoredPosition({});
  // OnEnabled comes through here, so the group exists by the time OnPointerDown gets it without
  // adding one.
  _moveControl->Owner()->GetOrAdd<CanvasGroup>()->Alpha = _restingAlpha;
  if (_stick->IsActiveAndEnabled()) _stick->Release();
}

void StickMoveController::OnPointerDown(PointerEvent& event) {
  // Before the check, so that the listener also hears of a second finger and of presses while the
  // stick is off.
  if (_pointerListener) _pointerListener->OnPointerDown(event);
  if (_finger || !_stick->IsEnabled()) return;
  _finger = event.Finger;
  _moveControl->Owner()->SetPosition({event.Position.X, event.Position.Y, 0});
  _moveControl->Get<CanvasGroup>()->Alpha = 1;
  _stick->OnPointerDown(event);
}

void StickMoveController::OnDrag(PointerEvent& event) {
  // An empty _finger equals no finger, so drags without a press that was taken are ignored.
  if (_finger == event.Finger) _stick->OnDrag(event);
}

void StickMoveController::OnPointerUp(PointerEvent& event) {
  if (_finger == event.Finger) Release();
  if (_pointerListener) _pointerListener->OnPointerUp(event);
}

void StickMoveController::OnPointerCanceled(PointerEvent& event) {
  // The listener gets no OnPointerUp from here, unlike for a finger that is lifted.
  if (_finger == event.Finger) Release();
}

}  // namespace Zorvan
