#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterStampCardPageController : public MasterController<MasterStampCardPage> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
