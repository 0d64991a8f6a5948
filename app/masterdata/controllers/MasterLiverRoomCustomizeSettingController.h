#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/StreamRoomTables.h"

namespace Zorvan {

class MasterLiverRoomCustomizeSettingController
    : public MasterController<MasterLiverRoomCustomizeSetting> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
