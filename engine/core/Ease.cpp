/*
 * Computes easing curves from one inward curve for each family. Evaluate fixes both ends, splits
 * the enum value into family and direction, and mirrors the inward curve where needed. Between the
 * ends, Elastic and Back leave the range from 0 to 1.
 */
#include "engine/core/Ease.h"

#include <cmath>
#include <numbers>

namespace Zorvan {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

float OutBounceOf(float t) {
  constexpr float n = 7.5625f, d = 2.75f;
  if (t < 1 / d) return n * t * t;
  if (t < 2 / d) return n * (t - 1.5f / d) * (t - 1.5f / d) + 0.75f;
  if (t < 2.5f / d) return n * (t - 2.25f / d) * (t - 2.25f / d) + 0.9375f;
  return n * (t - 2.625f / d) * (t - 2.625f / d) + 0.984375f;
}

// The way in of each family; the way out is its mirror, and both is one after the other.
float In(int family, float t) {
  switch (family) {
    case 0: return 1 - std::cos(t * Pi / 2);
    case 1: return t * t;
    case 2: return t * t * t;
    case 3: return t * t * t * t;
    case 4: return t * t * t * t * t;
    case 5: return t <= 0 ? 0 : std::pow(2.0f, 10 * (t - 1));
    case 6: return 1 - std::sqrt(1 - t * t);
    case 7: return t <= 0 || t >= 1
                       ? t
                       : -std::pow(2.0f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f);
    case 8: return t * t * (2.70158f * t - 1.70158f);
    default: return 1 - OutBounceOf(1 - t);
  }
}

}  // namespace

float Evaluate(Ease ease, float t) {
  if (t <= 0) return 0;
  if (t >= 1) return 1;
  if (ease == Ease::Default) ease = Ease::OutQuad;
  // Relies on the enum listing In, Out and InOut for each family in the order of the cases above:
  // OutCubic is 9, so index 7, family 2, remainder 1. Linear gives -1 and returns the time
  // unchanged, as do unknown numbers.
  const int index = static_cast<int>(ease) - static_cast<int>(Ease::InSine);
  if (index < 0 || ease > Ease::InOutBounce) return t;
  const int family = index / 3;
  switch (index % 3) {
    case 0: return In(family, t);
    case 1: return 1 - In(family, 1 - t);
    default:
      // InOutQuad at 0.75 gives 1 - 0.5 * 0.5 / 2 = 0.875.
      return t < 0.5f ? In(family, t * 2) / 2 : 1 - In(family, 2 - t * 2) / 2;
  }
}

}  // namespace Zorvan
