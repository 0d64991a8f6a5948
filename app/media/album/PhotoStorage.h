#pragma once

#include "engine/core/Task.h"

// The room that photos take on the device.
namespace Zorvan::PhotoStorage {

// In megabytes. With this much or less nothing more is stored.
inline constexpr int STORAGE_WARNING_DISC_SPACE = 50;

bool HasRoom();
// Tells the user that there is none. True when they confirm it.
Task<bool> ShowWarningAsync();

}  // namespace Zorvan::PhotoStorage
