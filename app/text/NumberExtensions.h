#pragma once

#include <cstdint>
#include <string>

namespace Zorvan::NumberExtensions {

// Short, with the units 万 and 億, or K, M and B in English; never rounded up. Below ten there are
// always two digits.
std::string CalcNumText(std::int64_t value);

}  // namespace Zorvan::NumberExtensions
