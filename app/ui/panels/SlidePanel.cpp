/*
 * Slides a panel between an open and a shut position along one axis. OnCreate works both out from
 * pivot, size and margins; Open and Close raise their event and let SlideTo start the tween.
 */
#include "app/ui/panels/SlidePanel.h"

#include "engine/ui/RectTransform.h"

namespace Zorvan {

void SlidePanel::OnCreate() {
  if (!ViewPort) ViewPort = RectTransform::Of(Owner());
  const Vector2 pivot = ViewPort->Pivot(), size = ViewPort->Size();
  _openPosition = _closePosition = ViewPort->AnchoredPosition();
  // With a pivot of 1, a length of 300 and margins of 10, open is -10 and shut is 290; with a
  // pivot of 0 they are 10 and -290.
  const auto dock = [this](float& open, float& shut, float pivotOnAxis, float length) {
    const float side = pivotOnAxis > 0.5f ? -1.f : 1.f;
    open = side * MarginOpen;
    shut = side * (MarginClose - length);
  };
  if (Direction == MoveDirection::Horizontal) {
    dock(_openPosition.X, _closePosition.X, pivot.X, size.X);
  } else {
    dock(_openPosition.Y, _closePosition.Y, pivot.Y, size.Y);
  }
  ViewPort->SetAnchoredPosition(_isOpen ? _openPosition : _closePosition);
}

void SlidePanel::Open() {
  if (_isOpen) return;
  // Raised before SlideTo changes the state, so a listener still finds IsOpen false.
  OnOpened.Invoke();
  SlideTo(true);
}

IClosable::CloseResult SlidePanel::Close() {
  if (!_isOpen) return CloseResult::Skip;
  OnClosed.Invoke();
  SlideTo(false);
  return CloseResult::Closed;
}

void SlidePanel::SlideTo(bool isOpen) {
  _isOpen = isOpen;
  _slide.Stop();
  const Vector2 start = ViewPort->AnchoredPosition();
  const Vector2 end = isOpen ? _openPosition : _closePosition;
  // Takes the full 1 / Speed seconds even when turned back half way, so a shorter way goes slower.
  _slide = Animate(this, 1 / Speed,
                   [=, this](float way) {
                     ViewPort->SetAnchoredPosition(start + (end - start) * way);
                     if (way == 1 && OnFinish) OnFinish(isOpen);
                   },
                   {.Ease = Ease::Linear});
}

void SlidePanel::OnDisabled() {
  // Shuts at once, without raising OnClosed.
  _slide.Stop();
  _isOpen = false;
  if (ViewPort) ViewPort->SetAnchoredPosition(_closePosition);
}

}  // namespace Zorvan
