#pragma once

#include "app/masterdata/controllers/MasterWorldMapController.h"

namespace Zorvan {

struct MasterMiniMapExtensions {
  static bool IsClosed(const MasterMiniMap& map) { return map.ClosesAt < ServerDateTime::Now(); }
  static const String& GetAssetKeys(const MasterMiniMap& map) { return map.AssetId; }
  static std::string GetSettingAssetId(const MasterMiniMap& map) {
    return MasterWorldMapExtensions::SettingAssetIdOf(map.AssetId);
  }
};

class MasterMiniMapController
    : public MasterAssetController<MasterMiniMap, MasterMiniMapExtensions::GetAssetKeys,
                                   MasterMiniMapExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;

  // Whatever its term.
  const MasterMiniMap* TryGetRecordByWorldId(int32_t worldId) const {
    return Data().FirstOrNone(&MasterMiniMap::WorldId, worldId);
  }

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
