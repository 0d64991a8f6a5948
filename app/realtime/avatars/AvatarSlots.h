#pragma once

#include <cstdint>

#include "engine/realtime/Slots.h"

namespace Zorvan {

// What the relay reads of a member's body, too: it sees to it that nobody is sent from their seat.
template <class Side>
struct AvatarSlots : Side {
  // 0 is none.
  SLOT(std::int32_t, InteractingObjectId);
};

}  // namespace Zorvan
