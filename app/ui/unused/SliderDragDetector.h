/*
 * Translates pointer events into a start event, an end event and a flag: the press raises the
 * start, movement sets the flag, and the end of the drag or a cancel leads to End.
 */
#pragma once

#include "engine/core/Component.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/UiEvent.h"

namespace Zorvan {

// Beside a slider: tells while the user holds it.
class SliderDragDetector : public Component,
                           public IPointerDownHandler,
                           public IDragHandler,
                           public IEndDragHandler,
                           public IPointerCancelHandler {
 public:
  bool isDragging = false;
  UiEvent<> onDragStart;
  UiEvent<> onDragEnd;

  void OnPointerDown(PointerEvent& event) override { onDragStart.Invoke(); }
  void OnDrag(PointerEvent& event) override { isDragging = true; }
  void OnEndDrag(PointerEvent& event) override { End(); }
  void OnPointerCanceled(PointerEvent& event) override { End(); }

 private:
  void End() {
    // The flag is cleared before the event goes out, so listeners already read false, and a cancel
    // after the end of the same drag raises nothing more.
    if (std::exchange(isDragging, false)) onDragEnd.Invoke();
  }
};

}  // namespace Zorvan
