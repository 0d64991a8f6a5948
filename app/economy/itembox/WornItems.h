#pragma once

#include <cstdint>

namespace Zorvan {

// Whether the player's avatar wears the item; then it can't be given away.
bool IsWornByPlayer(std::int32_t masterItemId);

}  // namespace Zorvan
