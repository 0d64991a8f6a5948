#pragma once

#include <optional>
#include <string>
#include <vector>

#include "app/user/AvatarPartBgm.h"
#include "engine/core/Task.h"

namespace Zorvan {

struct MasterItem;

// Parts that bring their own music.
namespace AvatarDataUtils {

// The music of one of these items of the player's, by chance.
std::optional<AvatarPartBgm> TryGetValidAvatarPartBgm(
    const std::vector<std::string>& itemDetailsIds);

// Tells that an item has music, if it has; of several only the first that has.
Task<> ShowGetAvatarPartWithSoundAsync(std::int32_t itemId, CancelToken token = {});
Task<> ShowGetAvatarPartWithSoundAsync(std::vector<std::int32_t> itemIds, CancelToken token = {});
Task<> ShowGetItemDialog(const MasterItem& item, CancelToken token = {});

}  // namespace AvatarDataUtils

}  // namespace Zorvan
