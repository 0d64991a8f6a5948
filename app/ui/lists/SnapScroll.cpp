/*
 * Keeps a scroll view resting on whole cells. Drags, wheel notches and calls choose a target in
 * _cellIndex, StartLerping notes where the content stands and when, and OnLateFrame moves it from
 * there to the target. On arrival the content is put exactly in place, and ShowSelection runs
 * before OnLerpComplete.
 */
#include "app/ui/lists/SnapScroll.h"

#include <algorithm>
#include <cmath>

#include "engine/core/App.h"
#include "engine/ui/RectTransform.h"
#include "engine/ui/WheelAround.h"

namespace Zorvan {

int SnapScroll::CurrentIndex() const {
  const int count = Count();
  // A remainder keeps the sign of the index, so the count is added once more: with 5 cells, -1
  // gives -1, then 4.
  return IsRing() ? (_cellIndex % count + count) % count : _cellIndex;
}

int SnapScroll::Within(int index) const {
  return IsRing() ? index : std::clamp(index, 0, std::max(Count() - 1, 0));
}

float SnapScroll::MiddleCell() const {
  // The inverse of PlaceOf: with cells of 100, a place of 250 gives 2 and one of 300 gives 2.5,
  // halfway to the next.
  return Along(Content()->AnchoredPosition()) / _cellSize - 0.5f;
}

void SnapScroll::PutContent(float place) {
  SetContentPosition(Horizontal ? Vector2{-place, 0} : Vector2{0, place});
}

void SnapScroll::SetCellSize(float size) {
  _cellSize = size;
  _cellIndex = Within(CurrentIndex());
  _isLerping = false;
  StopMovement();
  PutContent(PlaceOf(_cellIndex));
  ShowSelection();
}

void SnapScroll::SetTargetPosition(int index) {
  PutContent(PlaceOf(index));
  SnapToIndex(index);
  ShowSelection();
}

void SnapScroll::SnapToIndex(int index) {
  // On a ring the index may leave the range for the length of the glide: from the last of 5 cells
  // it goes on to 5, one cell ahead, and not back over all of them to 0.
  _cellIndex = Within(index);
  StartLerping();
}

void SnapScroll::StartLerping() {
  _releasedPosition = Along(Content()->AnchoredPosition());
  _lerpStartedAt = App::Current().Time().GameTime();
  _isLerping = true;
  StopMovement();
}

// Whoever takes hold of the cells stops them.
void SnapScroll::OnBeginDrag(PointerEvent& event) {
  _isLerping = false;
  ScrollView::OnBeginDrag(event);
}

void SnapScroll::OnDrag(PointerEvent& event) {
  if (!IsDragging()) return;
  ScrollView::OnDrag(event);
  if (!IsRing()) {
    // Lets the content go one cell past either end: with 3 cells of 100, from -50 to 350.
    PutContent(std::clamp(Along(Content()->AnchoredPosition()), PlaceOf(-1), PlaceOf(Count())));
  }
  const float milliseconds = App::Current().Time().UnscaledDelta() * 1000;
  const float speed = std::abs(Along(event.Delta)) / milliseconds;
  // A frame time of zero makes the speed infinite or not a number, which must not count as a
  // flick. Once set, the flag holds until the drag ends, even if the pointer slows down.
  if (std::isfinite(speed) && speed > TriggerAcceleration) _indexChangeTriggered = true;
}

void SnapScroll::OnEndDrag(PointerEvent& event) {
  if (!IsDragging()) return;
  ScrollView::OnEndDrag(event);
  const float moved = MiddleCell() - static_cast<float>(_cellIndex);
  const bool isFar = std::abs(moved) * 100 > TriggerPercent;
  if (std::exchange(_indexChangeTriggered, false) || isFar) {
    // A quick flick over 0.1 of a cell rounds to 0 and is raised to 1; 2.6 cells round to 3 and
    // are then held to MostCellsADrag.
    const int cells = std::clamp(static_cast<int>(std::lround(std::abs(moved))), 1, MostCellsADrag);
    const bool wentBack = Along(event.Position - event.PressPosition) < 0;
    SnapToIndex(_cellIndex + (wentBack ? -cells : cells));
  } else {
    StartLerping();
  }
}

void SnapScroll::OnPointerCanceled(PointerEvent& event) {
  _indexChangeTriggered = false;
  // A canceled drag changes no cell: the content glides back to the one in _cellIndex.
  if (IsDragging()) StartLerping();
  ScrollView::OnPointerCanceled(event);
}

void SnapScroll::OnScroll(PointerEvent& event) {
  if (Horizontal && WheelAround(*Owner(), event)) return;
  const float notch = Horizontal && event.Scroll.Y == 0 ? -event.Scroll.X : event.Scroll.Y;
  if (!_isLerping && notch != 0) SnapToIndex(_cellIndex + (notch > 0 ? -1 : 1));
}

void SnapScroll::OnLateFrame() {
  if (!_isLerping) return;
  const double passed = App::Current().Time().GameTime() - _lerpStartedAt;
  const auto time = static_cast<float>(std::clamp(passed * 1000 / LerpTimeMilliSeconds, 0.0, 1.0));
  const float target = PlaceOf(_cellIndex);
  const float place = _releasedPosition + (target - _releasedPosition) * Evaluate(LerpEase, time);
  PutContent(place);
  if (time < 1 && std::abs(place - target) >= 0.001f) return;
  // A ring counts its cells anew with each round.
  _cellIndex = CurrentIndex();
  PutContent(PlaceOf(_cellIndex));
  _isLerping = false;
  ShowSelection();
  if (OnLerpComplete) OnLerpComplete();
}

}  // namespace Zorvan
