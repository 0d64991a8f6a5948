#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

// The pictures that a player uploads. The operations carry it as a plain number.
NUMBER_ENUM(UserContentType, (ProfileIcon, 1), (ProfileHeader, 2));

}  // namespace Zorvan
