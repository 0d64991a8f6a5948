#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// One gift that the player received.
struct Gift {
  RECORD(Gift,
         (int64_t, UserGiftId, Required),
         (int32_t, MasterLiverGiftId, Required),
         (String, FromCharacterId, Required),
         (bool, FromCharacterIsDeleted),
         (DateTime, ReceivedAt, Required),
         (bool, HasExhausted, Required));
};

}  // namespace Zorvan
