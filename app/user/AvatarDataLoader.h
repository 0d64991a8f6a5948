#pragma once

#include <optional>

#include "app/user/CreateAvatarData.h"

namespace Zorvan {

// The player's avatar as the avatar editor keeps it, in a file on this device.
namespace AvatarDataLoader {

// None when there is no file, or one of the older form. A damaged one throws JsonError.
std::optional<CreateAvatarData> LoadLocalData();
std::string LoadLocalRawData();
void SaveLocal(std::vector<CreateAvatarEquipItem> equipItems);
void ClearLocalData();

// The editor's selections, each once.
template <class TSelections>
requires requires(TSelections rows) {
  rows.front().Equip;
}
void SaveLocal(const TSelections& selections) {
  std::vector<CreateAvatarEquipItem> items;
  for (const auto& selection : selections) items.push_back(selection.Equip);
  SaveLocal(std::move(items));
}
void SaveGuestLocal(const auto& selections) {
  SaveLocal(selections);
}

}  // namespace AvatarDataLoader

}  // namespace Zorvan
