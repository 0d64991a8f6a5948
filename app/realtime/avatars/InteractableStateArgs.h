#pragma once

#include <cstdint>
#include <map>

#include "engine/realtime/PlayerRef.h"
#include "engine/realtime/protocol/Wire.h"

namespace Zorvan {

// How an object stands after a member's use of it. The relay reads these too, and keeps them for
// those who come later.
struct InteractableStateEventArgs {
  // The body of whoever has used it.
  ReplicatedObjectId NetworkId = 0;
  std::int32_t InteractionId = 0;
  std::int32_t State = 0;
  WIRE_FIELDS(NetworkId, InteractionId, State);
};

// How all that was used stands, by its id: from the relay to whoever comes in, whose body this
// NetworkId is. After a restart of the city it is the first who remembers who tells the relay.
struct InteractableStateResponseEventArgs {
  ReplicatedObjectId NetworkId = 0;
  std::map<std::int32_t, std::int32_t> States;
  WIRE_FIELDS(NetworkId, States);
};

}  // namespace Zorvan
