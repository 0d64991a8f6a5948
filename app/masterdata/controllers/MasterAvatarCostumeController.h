#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarPartTables.h"

namespace Zorvan {

class MasterAvatarCostumeController : public MasterController<MasterAvatarCostume> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
