#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Beside an image: gives it the size of its picture, made smaller where the parent is narrower or
// lower than that.
class AdaptiveUIImage : public Component {
 public:
  bool IsAdaptHeight = true;

  // After the picture or the parent's size has changed.
  void OnImageAdaptive();
};

}  // namespace Zorvan
