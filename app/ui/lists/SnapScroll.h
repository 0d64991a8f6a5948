#pragma once

#include <functional>

#include "engine/core/Ease.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

// Cells of one size that always come to rest with one of them in the middle of the view. Base of
// wheels and carousels.
class SnapScroll : public ScrollView {
 public:
  double LerpTimeMilliSeconds = 200;
  Ease LerpEase = Ease::Linear;
  // What a drag must reach to move the cells: a part of a cell in percent, or a speed in pixels a
  // millisecond.
  float TriggerPercent = 5;
  float TriggerAcceleration = 1;
  // How many cells one drag goes at most.
  int MostCellsADrag = 1;

  // The cells have come to rest, also where they were before.
  std::function<void()> OnLerpComplete;

  virtual int Count() const = 0;
  // The cell that is in the middle, or on its way there. 0 without cells.
  int CurrentIndex() const;
  // At once, and with a glide. Beyond an end the cells come back to it.
  void SetTargetPosition(int index);
  void SnapToIndex(int index);

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override;
  void OnScroll(PointerEvent& event) override;

 protected:
  // After the last cell comes the first.
  virtual bool IsRing() const { return false; }
  // The cells rest, or were put somewhere.
  virtual void ShowSelection() {}

  // Also after the number of cells has changed: stands still at the nearest one that there is.
  void SetCellSize(float size);
  float CellSize() const { return _cellSize; }
  // Between two cells while they move.
  float MiddleCell() const;
  bool IsLerping() const { return _isLerping; }
  void OnLateFrame() override;

 private:
  // Forwards on the way through the cells: up on a wheel, to the left on a carousel.
  float Along(Vector2 way) const { return Horizontal ? -way.X : way.Y; }
  // Where the content stands, from the middle of the view, while this cell is in the middle.
  float PlaceOf(int cell) const { return _cellSize * (static_cast<float>(cell) + 0.5f); }
  void PutContent(float place);
  int Within(int index) const;
  void StartLerping();

  float _cellSize = 100;
  int _cellIndex = 0;
  bool _indexChangeTriggered = false;
  bool _isLerping = false;
  double _lerpStartedAt = 0;
  float _releasedPosition = 0;
};

}  // namespace Zorvan
