/*
 * Comparing, rounding, wrapping and easing of single floats, without state: SmoothDamp's velocity
 * stays with the caller, and the angle helpers build on Repeat.
 */
#include "engine/math/Math.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace Zorvan::Math {

bool Approximately(float a, float b) {
  // Lets 0 equal 0, where the relative limit is 0 and the comparison is strict.
  const float tiny = std::numeric_limits<float>::denorm_min() * 8;
  return std::abs(b - a) < std::max(1e-6f * std::max(std::abs(a), std::abs(b)), tiny);
}

int RoundToInt(float value) {
  if (std::isnan(value)) return 0;
  // Held as a double, since a float cannot represent the largest int exactly.
  return static_cast<int>(std::clamp<double>(std::nearbyint(value), std::numeric_limits<int>::min(),
                                             std::numeric_limits<int>::max()));
}

float Repeat(float value, float length) {
  if (length <= 0) return 0;
  // floor also wraps negatives: -30 in 360 gives 330. Rounding may yield length itself.
  return std::clamp(value - std::floor(value / length) * length, 0.0f, length);
}

float PingPong(float value, float length) {
  return length - std::abs(Repeat(value, length * 2) - length);
}

float MoveTowards(float from, float to, float maxStep) {
  return std::abs(to - from) <= maxStep ? to : from + Sign(to - from) * maxStep;
}

float DeltaAngle(float from, float to) {
  // From 350 to 10, -340 wraps to 20; the way back gives 340, thus -20.
  const float delta = Repeat(to - from, 360);
  return delta > 180 ? delta - 360 : delta;
}

float LerpAngle(float from, float to, float t) {
  return from + DeltaAngle(from, to) * Clamp01(t);
}

float SmoothDamp(float from, float to, float& velocity, float smoothTime, float deltaTime) {
  const float omega = 2 / std::max(smoothTime, 0.0001f);
  const float decay = std::exp(-omega * deltaTime);
  const float offset = from - to;
  // Solves the spring exactly, so the frame rate hardly matters.
  const float drift = (velocity + omega * offset) * deltaTime;
  velocity = (velocity - omega * drift) * decay;
  const float left = (offset + drift) * decay;
  // A changed sign means that the target was passed.
  if (left * offset >= 0) return to + left;
  velocity = 0;
  return to;
}

}  // namespace Zorvan::Math
