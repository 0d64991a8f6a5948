#include "app/ui/gestures/UIButton.h"

#include <utility>

#include "engine/core/App.h"

namespace Zorvan {

void UIButton::OnPointerDown(PointerEvent& event) {
  Button::OnPointerDown(event);
  if (IsInteractable()) _press.Begin();
}

void UIButton::OnEachFrame() {
  if (!_press.Advance(App::Current().Time().Delta(), LongPressIntervalSeconds, _isContinueAct)) {
    return;
  }
  PlaySe(LongTapSe);
  if (OnLongTap) OnLongTap();
}

void UIButton::OnPointerUp(PointerEvent& event) {
  const LongPress press = std::exchange(_press, {});
  _isTap = IsInteractable() && press.IsTap() && !event.IsDragging;
  if (IsInteractable() && press.WasLong() && OnLongTapRelease) OnLongTapRelease();
}

// A finger that slid off lets go without a click. The enter key clicks without a press before it,
// which is a tap too.
void UIButton::OnPointerClick(PointerEvent& event) {
  const bool isTap = std::exchange(_isTap, false) || !event.Pressed;
  if (isTap && Reacts()) Tap();
  Button::OnPointerClick(event);
}

void UIButton::Tap() {
  PlaySe(TapSe);
  if (OnTap) OnTap();
}

}  // namespace Zorvan
