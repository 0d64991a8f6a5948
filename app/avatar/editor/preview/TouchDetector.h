/*
 * Turns pointer events into a touch status that can be polled and into streams for release and
 * wheel.
 */
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

// On the part of the screen in which the avatar can be turned.
class TouchDetector : public Component,
                      public IPointerDownHandler,
                      public IPointerUpHandler,
                      public IPointerCancelHandler,
                      public IScrollHandler {
 public:
  enum class TouchStatus { None, Touched };

  TouchStatus CurrentStatus = TouchStatus::None;
  Subject<> OnReleased;
  Subject<float> OnWheel;

  void OnScroll(PointerEvent& event) override { OnWheel.Publish(event.Scroll.Y); }
  void OnPointerDown(PointerEvent&) override { CurrentStatus = TouchStatus::Touched; }
  // The status is reset first, so that listeners to OnReleased already read None.
  void OnPointerUp(PointerEvent&) override {
    CurrentStatus = TouchStatus::None;
    OnReleased.Publish();
  }
  // A cancelled touch ends without OnReleased, so nothing that waits for a real release is set
  // off.
  void OnPointerCanceled(PointerEvent&) override { CurrentStatus = TouchStatus::None; }
};

}  // namespace Zorvan
