#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterStampCardController : public MasterController<MasterStampCard> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
