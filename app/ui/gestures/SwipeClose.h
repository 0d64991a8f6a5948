#pragma once

#include "engine/core/Component.h"
#include "engine/graphics/Vector2.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Reports a swipe that pulls a panel shut towards one side: after a way of 100 units it closes, and
// a jerk the other way breaks it off.
class SwipeClose : public Component,
                   public IBeginDragHandler,
                   public IDragHandler,
                   public IEndDragHandler,
                   public IPointerCancelHandler {
 public:
  enum class CloseDirection { Left, Right };

  CloseDirection Direction = CloseDirection::Left;

  UiEvent<> OnBeginSwipe;
  // The step along x; steps away from the closing side are 0.
  UiEvent<float> OnSwipe;
  UiEvent<> OnEndSwipe;
  UiEvent<> OnSwipeClosing;
  UiEvent<> OnSwipeBreakoff;

  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override { End(); }
  void OnPointerCanceled(PointerEvent& event) override { End(); }

 private:
  void End();

  bool _beginSwipe = false;
  float _lastX = 0;
  float _total = 0;
};

}  // namespace Zorvan
