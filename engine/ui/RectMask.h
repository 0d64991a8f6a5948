#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Nothing below its object shows or is touched outside its rectangle.
class RectMask final : public Component {
 public:
  // Taken off the edges.
  float Left = 0;
  float Top = 0;
  float Right = 0;
  float Bottom = 0;
};

}  // namespace Zorvan
