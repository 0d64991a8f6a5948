#pragma once

#include <string>

#include "app/masterdata/Localized.h"
#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/MapTables.h"

namespace Zorvan {

struct MasterWorld;

struct MasterWorldMapExtensions {
  // Up to ClosesAt, which is neither open nor closed.
  static bool IsOpen(const MasterWorldMap& map);
  static bool IsClosed(const MasterWorldMap& map) { return map.ClosesAt < ServerDateTime::Now(); }
  static const MasterWorld* GetWorld(const MasterWorldMap& map);
  static const String& LocalizedAssetId(const MasterWorldMap& map) {
    return Localized(map.AssetId, map.AssetIdEn);
  }
  // In every language that of the Japanese picture.
  static std::string GetSettingAssetId(const MasterWorldMap& map) {
    return SettingAssetIdOf(map.AssetId);
  }
  // The settings of a map's picture lie beside it.
  static std::string SettingAssetIdOf(std::string_view assetId);
};

class MasterWorldMapController
    : public MasterAssetController<MasterWorldMap, MasterWorldMapExtensions::LocalizedAssetId,
                                   MasterWorldMapExtensions::IsClosed> {
 public:
  using MasterAssetController::MasterAssetController;

  // The layers to show now, from the ground up.
  Rows<const MasterWorldMap*> GetRecordsByWorldIdWhereIsOpen(int32_t worldId) const;
  Rows<const MasterWorldMap*> GetRecordsByWorldId(int32_t worldId) const {
    return GetRecordsByWorldIdWhereIsOpen(worldId);
  }

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
};

}  // namespace Zorvan
