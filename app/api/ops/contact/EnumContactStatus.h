#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

// How the asking player stands to a character.
NUMBER_ENUM(EnumContactStatus, (NONE, 0), (REQUESTING_FRIEND, 1), (FRIEND, 2), (SELF, 5));

}  // namespace Zorvan
