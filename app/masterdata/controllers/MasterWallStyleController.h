/*
 * Declares the wall style lookup by item id and the asset keys.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterWallStyleController : public MasterController<MasterWallStyle> {
 public:
  using MasterController::MasterController;

  const MasterWallStyle* GetRecordByItemId(int32_t itemId) const;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  // Overridden by hand because the plain controller base takes no key function.
  Rows<String> GetAllAssetKeys() const override;
};

}  // namespace Zorvan
