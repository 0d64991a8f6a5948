#pragma once

#include "engine/core/Component.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Scrollbar.h"

namespace Zorvan {

// On a scroll bar: hides its handle while everything fits.
class ScrollBarAutoHide : public Component {
 protected:
  void OnEachFrame() override {
    auto* bar = Get<Scrollbar>();
    if (bar->Handle()) bar->Handle()->SetActive(bar->Size() != 1);
  }
};

}  // namespace Zorvan
