#pragma once

#include <span>
#include <vector>

namespace Zorvan {

// How strong each frequency is in a run of samples, whose count is a power of two: half as many
// bins, from 0 up to half the rate, under a Blackman-Harris window. A full sine gives about 0.36.
std::vector<float> SpectrumOf(std::span<const float> samples);

}  // namespace Zorvan
