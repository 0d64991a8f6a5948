#pragma once

#include "engine/record/Enum.h"

namespace Zorvan {

// The languages that the server has texts in.
TEXT_ENUM(EnumSupportLanguage, (ja, 1), (en, 2));

}  // namespace Zorvan
