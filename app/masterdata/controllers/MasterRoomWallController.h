/*
 * Offers the assets of the room walls, which are asked for at initialization.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterRoomWallController : public MasterController<MasterRoomWall> {
 public:
  using MasterController::MasterController;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  // One key for each row, with repeats where walls share an address.
  Rows<String> GetAllAssetKeys() const override {
    return Data().Select(&MasterRoomWall::AssetAddress);
  }
};

}  // namespace Zorvan
