#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcOmikujiController : public MasterController<MasterNpcOmikuji> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
