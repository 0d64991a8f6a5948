#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcController : public MasterController<MasterNpc> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
