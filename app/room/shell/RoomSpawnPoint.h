#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

// Marks where people arrive in a room.
class RoomSpawnPoint : public Component {};

}  // namespace Zorvan
