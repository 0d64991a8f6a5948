#pragma once

#include "engine/core/Component.h"
#include "engine/core/Task.h"
#include "engine/ui/IPointerCancelHandler.h"
#include "engine/ui/PointerHandlers.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

class UIPanel;

// On the part of a panel that the user drags: pulls the panel away, to the right or down, and hides
// it when it was pulled far enough.
class PanelSwipeController : public Component,
                             public IDragHandler,
                             public IEndDragHandler,
                             public IPointerCancelHandler {
 public:
  static constexpr float THRESHOLD = 200;

  // What follows the finger.
  Ref<RectTransform> TargetPanel;
  Axis Along = Axis::Horizontal;
  // Covers the panel meanwhile, if there is one.
  Ref<SceneObject> Shield;

  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnPointerCanceled(PointerEvent& event) override;

 protected:
  void OnFirstFrame() override;

 private:
  Task<> LetGoAsync(float last);
  void PutBack();
  float Place() const;
  void ShowShield(bool isShown);

  Ref<UIPanel> _panel;
  float _startValue = 0;
};

}  // namespace Zorvan
