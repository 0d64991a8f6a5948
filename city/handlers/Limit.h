#pragma once

#include <algorithm>
#include <cstdint>

namespace Zorvan {

// What is left of a limit. Where a limit of 0 sets none, the caller looks at the limit first.
inline std::int32_t RestOf(std::int32_t limit, std::int64_t used) {
  return static_cast<std::int32_t>(std::max<std::int64_t>(limit - used, 0));
}

// Newcomers from one address may be one person with many accounts, so they leave others as much of a
// stock as they have taken together.
std::int32_t RestForCaller(std::int32_t rest, const auto& takenByNeighbours) {
  return rest > 0 && takenByNeighbours() < rest ? rest : 0;
}

}  // namespace Zorvan
