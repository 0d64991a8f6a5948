/*
 * Offers the thumbnails of the room categories as assets to have at initialization.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RoomTables.h"

namespace Zorvan {

class MasterRoomCategoryController : public MasterController<MasterRoomCategory> {
 public:
  using MasterController::MasterController;

  Rows<String> GetAssetKeysOnInitialize() const override { return GetAllAssetKeys(); }
  // One key for each row; categories that share a thumbnail repeat it.
  Rows<String> GetAllAssetKeys() const override {
    return Data().Select(&MasterRoomCategory::ThumbnailAddress);
  }
};

}  // namespace Zorvan
