#pragma once

#include "app/ui/panels/SlidePanel.h"
#include "app/ui/unused/UIToggleIcon.h"

namespace Zorvan {

// A slide panel with an icon that opens it and one that shuts it; either may be missing.
class OnOffIconSlidePanel : public SlidePanel {
 public:
  Ref<UIIcon> OnIcon;
  Ref<UIIcon> OffIcon;

 protected:
  void OnFirstFrame() override {
    if (OnIcon) OnIcon->OnClick.AddListener(this, [this] { Open(); });
    if (OffIcon) OffIcon->OnClick.AddListener(this, [this] { Close(); });
  }
};

// A slide panel that is open while its icon is on.
class ToggleableSlidePanel : public SlidePanel {
 public:
  Ref<UIToggleIcon> Toggle;

 protected:
  void OnFirstFrame() override {
    if (!Toggle) return;
    Toggle->OnToggled.AddListener(this, [this](bool isOn) { isOn ? Open() : void(Close()); });
  }
};

}  // namespace Zorvan
