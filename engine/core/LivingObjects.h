#pragma once

#include "engine/core/AppStatic.h"

namespace Zorvan {

// How many objects an app has, those included that are gone at the end of the frame.
inline AppStatic<std::size_t> LivingObjects;

}  // namespace Zorvan
