#pragma once

#include <vector>

#include "engine/graphics/Rect.h"

namespace Zorvan {

// What can be tapped without being a control, such as the links in a text: the tab key goes there as
// well.
struct IKeyboardStops {
  // One place on the screen for each; a click there does what a tap would.
  virtual std::vector<Rect> KeyboardStops() = 0;
};

}  // namespace Zorvan
