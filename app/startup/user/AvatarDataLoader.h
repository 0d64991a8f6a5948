#pragma once

#include <optional>

#include "app/startup/user/CreateAvatarData.h"

// The player's avatar as the avatar editor keeps it, in a file on this device.
namespace Zorvan::AvatarDataLoader {

// None when there is no file, or none that can be read.
std::optional<CreateAvatarData> LoadLocalData();
void SaveLocal(List<CreateAvatarEquipItem> equipItems);
void ClearLocalData();

}  // namespace Zorvan::AvatarDataLoader
