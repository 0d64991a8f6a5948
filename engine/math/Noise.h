#pragma once

namespace Zorvan::Noise {

// From 0 to 1 with a mean of 0.5, always the same at one place, and with about one hill a unit.
float Smooth(float x, float y);

}  // namespace Zorvan::Noise
