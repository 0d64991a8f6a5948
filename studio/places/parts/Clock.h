#pragma once

#include "studio/kit/Kit.h"

namespace Zorvan::Studio {

// For a dial 35 cm wide at z = 0. InteriorClockAnalog moves them.
void ClockHands(Kit& kit, Paint paint, float boldness = 1);
// Backlit, to be read from afar. Its part "clock_N" gets going in MakePlace.
void Clock(Kit& kit, Vector3 middle, float size);

}  // namespace Zorvan::Studio
