#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Nothing below its object shows or is touched outside its rectangle. Where the object is an image
// with round corners, nothing shows outside these either.
class RectMask final : public Component {
 public:
  // Taken off the edges.
  float Left = 0;
  float Top = 0;
  float Right = 0;
  float Bottom = 0;
};

}  // namespace Zorvan
