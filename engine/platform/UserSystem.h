#pragma once

#include <string>

#include "engine/device/DeviceInfo.h"

// What the desktop says about its user.
namespace Zorvan::UserSystem {

// Where programs keep their data, without a slash at the end.
std::string DataFolder();
// Japanese for a Japanese locale, English for every other.
SystemLanguage Language();

}  // namespace Zorvan::UserSystem
