#pragma once

#include <cstdint>
#include <string_view>

namespace Zorvan {

// The settings without which there is no round.
struct IngameParameters {
  // Throws for a key that the master data lacks.
  static std::int32_t Get(std::string_view key);
};

}  // namespace Zorvan
