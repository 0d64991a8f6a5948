#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Holds for its object and all below it; without effect while disabled.
class CanvasGroup final : public Component {
 public:
  float Alpha = 1;
  bool Interactable = true;
  bool BlocksTouches = true;
  // A finger that was there before it let touches through still ends its press there.
  bool KeepsPresses = false;
  // Groups further up do not count.
  bool IgnoresParents = false;
};

}  // namespace Zorvan
