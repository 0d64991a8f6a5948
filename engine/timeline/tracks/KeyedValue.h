#pragma once

#include <string>
#include <string_view>

#include "engine/math/Curve.h"
#include "engine/render/Gradient.h"

namespace Zorvan {

// A value that a clip sets: "0.5" or any other text stays, "0,0;2,1" is a curve of keys by the
// clip's seconds, "#000000,#ff8800" are colours spread evenly over the clip.
struct KeyedValue {
  static KeyedValue Parse(std::string_view text);

  bool IsColor() const { return !Colors.Keys.empty(); }
  bool IsNumber() const { return !Numbers.Keys.empty(); }

  std::string Text;
  Curve Numbers;
  Gradient Colors;
};

}  // namespace Zorvan
