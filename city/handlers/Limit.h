#pragma once

#include <algorithm>
#include <cstdint>

namespace Zorvan {

// What is left of a limit. Where a limit of 0 sets none, the caller looks at the limit first.
inline std::int32_t RestOf(std::int32_t limit, std::int64_t used) {
  return static_cast<std::int32_t>(std::max<std::int64_t>(limit - used, 0));
}

}  // namespace Zorvan
