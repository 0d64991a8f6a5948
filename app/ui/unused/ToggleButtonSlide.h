#pragma once

#include "app/ui/unused/ToggleActionBase.h"
#include "engine/assets/Element.h"
#include "engine/core/SceneObject.h"
#include "engine/core/Tween.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// The handle of a switch, which slides between its two sides, and a label for each.
class ToggleButtonSlide : public ToggleActionBase {
 public:
  // Half of it is the time of a slide; 0 shows a state at once.
  double SwitchDuration = 0.36;

  void OnToggleChangedAction(bool isOn) override;
  void SlideToggleTextChange(bool isOn);
  void SlideToggleButton(float endX, double duration);

 protected:
  void ShowFirst(bool isOn) override;

 private:
  float _side = 0;
  Tween _slide;

  ELEMENT(RectTransform, _handle);
  ELEMENT(SceneObject, _onTextObject);
  ELEMENT(SceneObject, _offTextObject);
};

}  // namespace Zorvan
