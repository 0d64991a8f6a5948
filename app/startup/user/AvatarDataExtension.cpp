/*
 * Converts a server avatar into the editor's items, and an editor avatar into a list of part ids.
 * The first looks up each part in the master data, so MainSystem and its part manager must exist
 * by then.
 */
#include "app/startup/user/AvatarDataExtension.h"

#include <algorithm>

#include "app/core/MainSystem.h"
#include "app/startup/user/MasterAvatarPartManager.h"

namespace Zorvan::AvatarDataExtension {

List<CreateAvatarEquipItem> ToAvatarEquipItems(const Avatar& avatar) {
  const MasterAvatarPartManager& parts = *MainSystem::Instance()->MasterAvatarPartManager;
  std::vector<CreateAvatarEquipItem> items;
  for (const AvatarPart& part : avatar.AvatarParts) {
    if (auto item = parts.TryGetCreateAvatarEquipItem(part.MasterItemId)) {
      items.push_back(std::move(*item));
    }
  }
  return items;
}

std::vector<std::int32_t> PartIds(const CreateAvatarData& data) {
  std::vector<std::int32_t> ids;
  for (const CreateAvatarEquipItem& item : data.EquipItems) {
    // Keeps the order of first appearance: 7, 3, 7 gives 7, 3.
    if (std::ranges::find(ids, item.PartsID) == ids.end()) ids.push_back(item.PartsID);
  }
  return ids;
}

bool IsEmpty(const Avatar& avatar) {
  return avatar.Details.IsEmpty() && avatar.AvatarParts.empty();
}

}  // namespace Zorvan::AvatarDataExtension
