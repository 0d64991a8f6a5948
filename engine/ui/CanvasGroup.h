#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Holds for its object and all below it; without effect while disabled.
class CanvasGroup final : public Component {
 public:
  float Alpha = 1;
  bool Interactable = true;
  bool BlocksTouches = true;
  // Groups further up do not count.
  bool IgnoresParents = false;
};

}  // namespace Zorvan
