#pragma once

#include <string>
#include <vector>

namespace Zorvan::Studio {

// Writes numbers and curves as timelines and things have them.
std::string Text(float number);

struct CurveText {
  CurveText& Key(float seconds, float value);
  // At each of these times, falling back to `low` until the next.
  CurveText& Pulses(const std::vector<float>& times, float high, float low, float fall);

  std::string Keys;
};

}  // namespace Zorvan::Studio
