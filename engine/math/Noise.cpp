/*
 * Makes smooth noise by blending four slopes, one from each corner of the grid square around a
 * point. A corner's slope comes from mixing its coordinates alone, with no table or state, and
 * repeats every 256 units.
 */
#include "engine/math/Noise.h"

#include <cmath>
#include <cstdint>

#include "engine/math/Math.h"

namespace Zorvan::Noise {

namespace {

// The height, this far from a corner of the grid, of the slope that chance gave that corner.
float GradientAt(int cornerX, int cornerY, float x, float y) {
  // Corner 256 is corner 0 again, so the squares join up where the grid wraps.
  std::uint32_t mixed = (cornerX & 255) * 0x9e3779b1u ^ (cornerY & 255) * 0x85ebca77u;
  mixed = (mixed ^ mixed >> 15) * 0x2c1b3c6du;
  mixed = (mixed ^ mixed >> 12) * 0x297a2d39u;
  const float angle = static_cast<float>(mixed >> 16) * (2 * Math::Pi / 65536);
  return std::cos(angle) * x + std::sin(angle) * y;
}

float Eased(float t) {
  // Slope and curvature are 0 at both ends, which hides the seams between squares.
  return t * t * t * (t * (t * 6 - 15) + 10);
}

}  // namespace

float Smooth(float x, float y) {
  if (!std::isfinite(x) || !std::isfinite(y)) return 0.5f;
  x = Math::Repeat(x, 256);
  y = Math::Repeat(y, 256);
  const int left = static_cast<int>(x), low = static_cast<int>(y);
  x -= static_cast<float>(left);
  y -= static_cast<float>(low);
  const auto row = [&](int up) {
    const float above = y - static_cast<float>(up);
    return Math::Lerp(GradientAt(left, low + up, x, above), GradientAt(left + 1, low + up, x - 1, above),
                      Eased(x));
  };
  // With slopes of length 1 the blend reaches about 0.7071 either way; the factor brings that to
  // 0.5.
  return Math::Clamp01(0.5f + Math::Lerp(row(0), row(1), Eased(y)) * 0.7071f);
}

}  // namespace Zorvan::Noise
