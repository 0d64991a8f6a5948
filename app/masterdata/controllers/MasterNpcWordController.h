#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcWordController : public MasterController<MasterNpcWord> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
