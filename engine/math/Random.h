#pragma once

#include "engine/math/Vector3.h"

// Chance, from the current app's generator, which a test can seed.
namespace Zorvan::Random {

// From 0 to 1.
float Value();
// The limits may come in either order.
float Range(float from, float to);
// Never `end` itself, unless the range is empty.
int Range(int first, int end);
Vector3 InsideUnitSphere();

}  // namespace Zorvan::Random
