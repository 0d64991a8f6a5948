#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"

namespace Zorvan {

// The button that opens a sort window; while it is off, it neither reacts nor shows its order.
class SortTypeToggle : public Component {
 public:
  UiEvent<> OnClick;

  void Enable() { SetOn(true); }
  void Disable() { SetOn(false); }

 protected:
  void OnCreate() override {
    _button->OnClick.AddListener([this] { OnClick.Invoke(); });
  }
  void OnEnabled() override { Enable(); }
  void OnDisabled() override { Disable(); }

 private:
  void SetOn(bool isOn) {
    if (_displayObject) _displayObject->SetActive(isOn);
    if (_button) _button->SetInteractable(isOn);
  }

  ELEMENT(Button, _button);
  ELEMENT(SceneObject, _displayObject);
};

}  // namespace Zorvan
