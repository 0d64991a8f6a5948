#pragma once

#include <string>

#include "engine/device/DeviceInfo.h"

// What the desktop says about its user.
namespace Zorvan::UserSystem {

std::string HomeFolder();
// Where programs keep their data, without a slash at the end.
std::string DataFolder();
std::string SettingsFolder();
// That of the locale; English where the app does not speak it.
SystemLanguage Language();
// The same for a terminal, which shows Japanese only with a locale that has its letters.
SystemLanguage TerminalLanguage();

}  // namespace Zorvan::UserSystem
