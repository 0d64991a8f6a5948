/*
 * Draws from the current app's generator, so the functions share one sequence and the order of
 * calls decides the numbers.
 */
#include "engine/math/Random.h"

#include <random>

#include "engine/core/App.h"

namespace Zorvan::Random {

float Value() {
  return std::uniform_real_distribution<float>()(App::Current().Random());
}

float Range(float from, float to) {
  return from + (to - from) * Value();
}

int Range(int first, int end) {
  if (end <= first) return first;
  // The distribution includes its upper limit.
  return std::uniform_int_distribution<int>(first, end - 1)(App::Current().Random());
}

Vector3 InsideUnitSphere() {
  while (true) {
    // Points outside the sphere are drawn again, which keeps the spread even.
    const Vector3 point{Range(-1.0f, 1.0f), Range(-1.0f, 1.0f), Range(-1.0f, 1.0f)};
    if (point.SqrLength() <= 1) return point;
  }
}

}  // namespace Zorvan::Random
