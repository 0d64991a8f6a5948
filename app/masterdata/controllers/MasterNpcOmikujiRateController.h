#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcOmikujiRateController : public MasterController<MasterNpcOmikujiRate> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
