#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

// The direction in which a server sorts a list.
TEXT_ENUM(EnumOrderType, (ASC, 1), (DESC, 2));

}  // namespace Zorvan
