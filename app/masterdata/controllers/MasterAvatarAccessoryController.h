#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarPartTables.h"

namespace Zorvan {

class MasterAvatarAccessoryController : public MasterController<MasterAvatarAccessory> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
