#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/DisplayTables.h"

namespace Zorvan {

class MasterEventRoomDisplaySettingController
    : public MasterController<MasterEventRoomDisplaySetting> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
