#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

// What a saved room is for. The operations carry it as a plain number.
NUMBER_ENUM(RoomAttribute, (Guest, -1), (Layout, 0), (Active, 1));
// How bright a room is; a plain number as well.
NUMBER_ENUM(LightIntensityLevel, (Default, 0), (Min, 1), (Mid, 2), (Max, 3));

}  // namespace Zorvan
