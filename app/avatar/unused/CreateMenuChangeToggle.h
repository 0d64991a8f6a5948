#pragma once

#include "engine/assets/Element.h"
#include "engine/core/Watch.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

// Gives a toggle one icon and label while it is off, and another while it is on.
class CreateMenuChangeToggle : public Component {
 public:
  void ChangeIcon(bool isOn) {
    _noActiveIcon->SetEnabled(!isOn);
    _noActiveText->SetEnabled(!isOn);
    _activeIcon->SetEnabled(isOn);
    _activeText->SetEnabled(isOn);
  }

 protected:
  void OnFirstFrame() override {
    WatchEachFrame(
        this, [this] { return _toggle->IsOn(); }, [this](bool isOn) { ChangeIcon(isOn); });
  }

 private:
  ELEMENT(Toggle, _toggle);
  ELEMENT(Image, _noActiveIcon);
  ELEMENT(Image, _activeIcon);
  ELEMENT(Text, _noActiveText);
  ELEMENT(Text, _activeText);
};

}  // namespace Zorvan
