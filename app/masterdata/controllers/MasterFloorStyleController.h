/*
 * Finds floor styles by item and lists their assets, which are all asked for at initialization.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterFloorStyleController : public MasterController<MasterFloorStyle> {
 public:
  using MasterController::MasterController;

  // Gives the first style of the item, or null when the item is no floor style.
  const MasterFloorStyle* GetRecordByItemId(int32_t itemId) const {
    return Data().FirstOrNone(&MasterFloorStyle::ItemId, itemId);
  }

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  // Gives one key for each row.
  Rows<String> GetAllAssetKeys() const override {
    return Data().Select(&MasterFloorStyle::AssetAddress);
  }
};

}  // namespace Zorvan
