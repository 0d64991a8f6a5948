#pragma once

#include "engine/core/Task.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/PointerHandlers.h"

namespace Zorvan {

class CanvasGroup;

// A press on it opens a group for a moment: the next touches reach what lies below.
class PassingRaycastReceiver : public Graphic, public IPointerDownHandler {
 public:
  Ref<CanvasGroup> Group;

  void OnPointerDown(PointerEvent& event) override { LetThroughAsync().Forget(); }

 private:
  Task<> LetThroughAsync();
};

}  // namespace Zorvan
