/*
 * Turns numbers and curves into text: numbers have at most four decimals, and keys are joined as
 * "time,value;time,value".
 */
#include "studio/shows/Script.h"

#include <charconv>
#include <cmath>

namespace Zorvan::Studio {

std::string Text(float number) {
  char digits[32];
  const float rounded = std::round(number * 10000) / 10000;
  // Minus zero equals 0 as well, so -0.00001 becomes "0" and not "-0".
  return {digits, std::to_chars(digits, std::end(digits), rounded == 0 ? 0 : rounded).ptr};
}

CurveText& CurveText::Key(float seconds, float value) {
  if (!Keys.empty()) Keys += ';';
  Keys += Text(seconds) + "," + Text(value);
  return *this;
}

CurveText& CurveText::Pulses(const std::vector<float>& times, float high, float low, float fall) {
  for (const float time : times) Key(time - .04f, low).Key(time, high).Key(time + fall, low);
  return *this;
}

}  // namespace Zorvan::Studio
