#pragma once

#include "app/masterdata/MasterAssetController.h"
#include "app/masterdata/tables/AreaTables.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

struct MasterNpcExtensions {
  static const String& GetAssetKeys(const MasterNpc& npc) { return npc.AssetId; }
};

class MasterNpcController
    : public MasterAssetController<MasterNpc, MasterNpcExtensions::GetAssetKeys> {
 public:
  using MasterAssetController::MasterAssetController;

  // Whatever their terms.
  Rows<const MasterNpc*> GetRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterNpc::AreaId, areaId);
  }

  Rows<String> GetAssetKeysOnAreaTransition(const MasterArea& area) const override {
    return AssetKeys(GetRecordsByAreaId(area.Id));
  }
};

}  // namespace Zorvan
