/*
 * Moves a switch's handle between two mirrored x positions and swaps its labels when the toggle
 * changes.
 */
#include "app/ui/unused/ToggleButtonSlide.h"

#include <cmath>

namespace Zorvan {

void ToggleButtonSlide::ShowFirst(bool isOn) {
  // The handle's starting x gives both ends: 24 or -24 makes on 24 and off -24.
  _side = std::abs(_handle->AnchoredPosition().X);
  SlideToggleButton(isOn ? _side : -_side, 0);
}

void ToggleButtonSlide::OnToggleChangedAction(bool isOn) {
  SlideToggleTextChange(isOn);
  SlideToggleButton(isOn ? _side : -_side, SwitchDuration * 0.5);
}

void ToggleButtonSlide::SlideToggleTextChange(bool isOn) {
  _onTextObject->SetActive(isOn);
  _offTextObject->SetActive(!isOn);
}

void ToggleButtonSlide::SlideToggleButton(float endX, double duration) {
  // The earlier slide ends first, so that two don't move the handle at once.
  _slide.Complete();
  _slide = Animate(this, _handle->AnchoredPosition().X, endX, duration, [this](float x) {
    _handle->SetAnchoredPosition({x, _handle->AnchoredPosition().Y});
  });
}

}  // namespace Zorvan
