#pragma once

#include "engine/ui/LayoutGroup.h"

namespace Zorvan {

// On the root of a form that fills its canvas. The form is never laid out smaller than it needs:
// where the screen has less room, it is shown smaller. The phone's keyboard raises it. Whoever
// moves or scales the root still can.
class ScreenFitter final : public LayoutGroup {
 public:
  // The size of the screen that the form was drawn for.
  static void Add(SceneObject* root, Vector2 drawnFor);

  LayoutSize Measure(Axis axis) override;
  void Arrange(Axis axis) override;

 private:
  float FindScale() const;
  void RaiseAboveKeyboard();
  void Show(float scale);

  Vector2 _drawnFor;
  float _scale = 1;
  float _raised = 0;
};

}  // namespace Zorvan
