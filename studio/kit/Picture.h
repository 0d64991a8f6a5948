#pragma once

#include <functional>
#include <string>

#include "studio/kit/Brush.h"

namespace Zorvan::Studio {

// Something painted onto a surface. It gets its place in the model's atlas when it is first used;
// a near-white picture takes the colour of its surface.
struct Picture {
  std::string Name;  // pictures of one name are one picture
  int Width = 1;     // in cells, each 100 of the brush's units wide
  int Height = 1;
  std::function<void(Brush&)> Draw;
};

}  // namespace Zorvan::Studio
