#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class MasterCallAndResponseMotionGroupController
    : public MasterController<MasterCallAndResponseMotionGroup> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
