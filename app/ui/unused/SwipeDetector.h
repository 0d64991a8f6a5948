#pragma once

#include "engine/core/Component.h"
#include "engine/graphics/Vector2.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Reports drags with their direction, and short taps.
class SwipeDetector : public Component,
                      public IPointerDownHandler,
                      public IPointerUpHandler,
                      public IBeginDragHandler,
                      public IDragHandler,
                      public IEndDragHandler,
                      public IPointerCancelHandler {
 public:
  enum class SwipeAxis { BothAxis, XAxisOnly, YAxisOnly };
  enum class SwipeDirection { None, Up, Down, Left, Right };

  SwipeAxis Axis = SwipeAxis::XAxisOnly;

  UiEvent<> OnBeginSwipe;
  // Where the pointer is in the rectangle, and the direction of this step.
  UiEvent<Vector2, SwipeDirection> OnSwipe;
  // The direction of the whole way; none when the swipe was cancelled.
  UiEvent<SwipeDirection> OnEndSwipe;
  // Let go within a fifth of a second, also after a drag.
  UiEvent<> OnClick;

  Vector2 BeginDragPosition() const { return _beginDragPosition; }
  SwipeDirection GetDirection(Vector2 start, Vector2 end) const;

  void OnPointerDown(PointerEvent& event) override {}
  void OnPointerUp(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override;

 private:
  Vector2 _beginDragPosition;
  Vector2 _lastDragPosition;
};

}  // namespace Zorvan
