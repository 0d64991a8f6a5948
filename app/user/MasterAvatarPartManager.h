#pragma once

#include <cstdint>
#include <optional>
#include <unordered_map>

#include "app/masterdata/tables/AvatarPartTables.h"
#include "app/user/CreateAvatarData.h"
#include "engine/store/SecretHash.h"

namespace Zorvan {

class MasterDataManager;

// All wearable parts by their item.
class MasterAvatarPartManager {
 public:
  // After every master-data download.
  void UpdateData(const MasterDataManager& master);

  // None when the item is no part of an avatar.
  const MasterAvatarPartData* TryGetMasterAvatarPartData(std::int32_t masterItemId) const;
  std::optional<CreateAvatarEquipItem> TryGetCreateAvatarEquipItem(std::int32_t masterItemId) const;
  EnumAvatarPartCategory GetAvatarPartCategory(std::int32_t masterItemId) const;

 private:
  std::unordered_map<std::int32_t, MasterAvatarPartData, SecretHash> _avatarPartDB;
};

}  // namespace Zorvan
