#pragma once

#include <string>

namespace Zorvan {

class RandomEvening;

// Whether all see the same: who is there and where, what each of them uses, and how lamps, wheels,
// balloons and the queue of songs stand. What differs is complained of.
void CheckAgreement(RandomEvening& evening, const std::string& when);

}  // namespace Zorvan
