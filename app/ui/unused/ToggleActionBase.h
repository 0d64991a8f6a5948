#pragma once

#include "engine/core/Component.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// Beside a toggle: changes something with it. The state that it begins with is shown at once.
class ToggleActionBase : public Component {
 public:
  virtual void OnToggleChangedAction(bool isOn) = 0;

 protected:
  void OnFirstFrame() override {
    _toggle = Get<Toggle>();
    if (!_toggle) return;
    _toggle->OnValueChanged.AddListener(this, [this](bool isOn) { OnToggleChangedAction(isOn); });
    ShowFirst(_toggle->IsOn());
  }
  virtual void ShowFirst(bool isOn) { OnToggleChangedAction(isOn); }

  Ref<Toggle> _toggle;
};

}  // namespace Zorvan
