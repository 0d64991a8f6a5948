#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// A help button with an explanation that goes as soon as the user touches anything else.
class HelpPopUpController : public Component {
 public:
  void HidePopup() { _helpPopupContent->SetActive(false); }

 protected:
  void OnCreate() override;
  void OnEachFrame() override;

 private:
  ELEMENT(Button, _helpButton);
  ELEMENT(SceneObject, _helpPopupContent);
};

}  // namespace Zorvan
