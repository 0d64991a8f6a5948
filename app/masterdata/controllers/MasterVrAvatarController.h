#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarTables.h"

namespace Zorvan {

class MasterVrAvatarController : public MasterController<MasterVrAvatar> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
