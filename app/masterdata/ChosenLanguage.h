#pragma once

#include "engine/device/Languages.h"

namespace Zorvan {

// The user's choice; before there is one, the language of the device.
const KnownLanguage& ChosenLanguage();

}  // namespace Zorvan
