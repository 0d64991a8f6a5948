/*
 * Looks up area assets by the group id that an area holds, for callers as well as for the keys
 * needed on an area transition.
 */
#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

struct MasterAreaAssetExtensions {
  static const String& GetAssetKeys(const MasterAreaAsset& asset) { return asset.AssetId; }
};

class MasterAreaAssetController
    : public MasterAssetController<MasterAreaAsset, MasterAreaAssetExtensions::GetAssetKeys> {
 public:
  // Where an open asset of the group is None, MasterAreaExtensions leaves out those of Daytime and
  // Night.
  enum Type { None, Daytime, Night };

  using MasterAssetController::MasterAssetController;

  Rows<const MasterAreaAsset*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterAreaAsset::GroupId, groupId);
  }

  // Takes the whole group without a look at Type or term, so the assets for the other half of the
  // day are among the keys too.
  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override {
    return AssetKeys(GetRecordsByGroup(area.AreaAssetGroupId));
  }
};

}  // namespace Zorvan
