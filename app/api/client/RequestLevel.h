#pragma once

#include <cstdint>

namespace Zorvan {

// How much the user sees of a request that is under way.
enum class RequestLevel : std::int32_t {
  Silent = 0,       // nothing
  Notice = 1,       // the loading indicator
  Block = 2,        // the loading indicator over a screen that takes no touch
  Transparent = 3,  // the same, without a visible shield
};

}  // namespace Zorvan
