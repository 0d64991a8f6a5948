#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterLoginBonusController : public MasterController<MasterLoginBonus> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
