#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterLoginBonusPageController : public MasterController<MasterLoginBonusPage> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
