#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcAvatarController : public MasterController<MasterNpcAvatar> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
