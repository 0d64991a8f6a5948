#pragma once

#include <cstdint>
#include <map>

#include "engine/realtime/PlayerRef.h"
#include "engine/realtime/protocol/Wire.h"

namespace Zorvan {

// How an object stands after a member's use of it: the member asks, and the relay tells all, also
// the member, in one order.
struct InteractableStateEventArgs {
  // The body of whoever has used it.
  ReplicatedObjectId NetworkId = 0;
  std::int32_t InteractionId = 0;
  std::int32_t State = 0;
  // By the relay. It rises with each word.
  std::uint32_t Number = 0;
  WIRE_FIELDS(NetworkId, InteractionId, State, Number);
};

// How all that was used stands, by its id: from the relay to whoever comes in, or has asked in vain,
// whose body this NetworkId is. After a restart of the city those who know more tell the relay.
struct InteractableStateResponseEventArgs {
  ReplicatedObjectId NetworkId = 0;
  std::map<std::int32_t, std::int32_t> States;
  // Of the latest word in it.
  std::uint32_t Number = 0;
  WIRE_FIELDS(NetworkId, States, Number);
};

}  // namespace Zorvan
