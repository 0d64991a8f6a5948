/*
 * Moves a target panel along one axis with the drag and, on release, hides the owning panel or
 * just puts the target back. The starting place is read on the first frame, and letting go does
 * nothing without a UIPanel among the parents.
 */
#include "app/ui/gestures/PanelSwipeController.h"

#include <algorithm>
#include <cmath>

#include "app/ui/panels/UIPanel.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

namespace {

float Part(Vector2 vector, Axis axis) { return axis == Axis::Horizontal ? vector.X : vector.Y; }

}  // namespace

void PanelSwipeController::OnFirstFrame() {
  _panel = GetInParents<UIPanel>();
  _startValue = Place();
  ShowShield(false);
}

float PanelSwipeController::Place() const { return Part(TargetPanel->AnchoredPosition(), Along); }

void PanelSwipeController::ShowShield(bool isShown) {
  if (Shield) Shield->SetActive(isShown);
}

void PanelSwipeController::OnDrag(PointerEvent& event) {
  ShowShield(true);
  Vector2 position = TargetPanel->AnchoredPosition();
  if (Along == Axis::Horizontal) {
    // The start is the limit, so the panel can't be pulled to the left of it.
    position.X = std::max(_startValue, position.X + event.Delta.X);
  } else {
    position.Y = std::min(_startValue, position.Y + event.Delta.Y);
  }
  TargetPanel->SetAnchoredPosition(position);
}

void PanelSwipeController::OnEndDrag(PointerEvent& event) {
  if (_panel) LetGoAsync(Part(event.Delta, Along)).Forget();
}

void PanelSwipeController::OnPointerCanceled(PointerEvent& event) {
  if (_panel && event.IsDragging) PutBack();
}

Task<> PanelSwipeController::LetGoAsync(float last) {
  // From a start of 0, a place of 190 and a last delta of 15 make 205, which hides.
  if (std::abs(Place() + last - _startValue) > THRESHOLD) co_await _panel->HideAsync();
  // After hiding too, so that the panel is in place when it shows again.
  PutBack();
}

void PanelSwipeController::PutBack() {
  const bool isRow = Along == Axis::Horizontal;
  TargetPanel->SetAnchoredPosition(isRow ? Vector2{_startValue, 0} : Vector2{0, _startValue});
  ShowShield(false);
}

}  // namespace Zorvan
