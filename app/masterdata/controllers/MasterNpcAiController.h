#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcAiController : public MasterController<MasterNpcAi> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
