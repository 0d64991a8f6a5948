#pragma once

#include "engine/core/Stream.h"
#include "engine/device/DeviceInfo.h"

namespace Zorvan {

// The language that the user chose, Japanese or English. A change is stored at once, before anybody
// hears of it.
//   UserLanguage().Subscribe(this, [this] { UpdateTexts(); });
ObservableValue<SystemLanguage>& UserLanguage();

}  // namespace Zorvan
