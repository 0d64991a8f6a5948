#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/StreamRoomTables.h"

namespace Zorvan {

class MasterStreamRoomSettingController : public MasterController<MasterStreamRoomSetting> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
