#include "app/ui/gestures/UIButton.h"

#include "engine/core/App.h"

namespace Zorvan {

void UIButton::OnPointerDown(PointerEvent& event) {
  Button::OnPointerDown(event);
  if (IsInteractable()) _isPressing = true;
}

void UIButton::OnEachFrame() {
  if (!IsInteractable()) {
    _isPressing = _isLongTap = false;
    _pressingSeconds = 0;
    return;
  }
  if (!_isPressing) return;
  _pressingSeconds += App::Current().Time().Delta();
  if (_pressingSeconds < LongPressIntervalSeconds) return;
  // What is left over counts for the next one, so that the pace doesn't depend on the frames.
  _pressingSeconds = _isContinueAct ? _pressingSeconds - LongPressIntervalSeconds : 0;
  _isPressing = _isContinueAct;
  _isLongTap = true;
  PlaySe(LongTapSe);
  if (OnLongTap) OnLongTap();
}

void UIButton::OnPointerUp(PointerEvent& event) {
  if (!IsInteractable()) return;
  const bool isTap = _isPressing && !_isLongTap && !event.IsDragging;
  const bool wasLongTap = _isLongTap;
  _isPressing = _isLongTap = false;
  _pressingSeconds = 0;
  if (isTap) {
    PlaySe(TapSe);
    if (OnTap) OnTap();
  }
  if (wasLongTap && OnLongTapRelease) OnLongTapRelease();
}

}  // namespace Zorvan
