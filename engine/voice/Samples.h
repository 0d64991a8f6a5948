/*
 * Converts samples between float and 16 bits, with 32767 standing for 1 both ways; a float of 1.2
 * is clamped and becomes 32767 too.
 */
#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace Zorvan {

inline std::int16_t ToShortSample(float sample) {
  return static_cast<std::int16_t>(std::lrint(std::clamp(sample, -1.f, 1.f) * 32767));
}

inline float ToFloatSample(std::int16_t sample) {
  return sample / 32767.f;
}

}  // namespace Zorvan
