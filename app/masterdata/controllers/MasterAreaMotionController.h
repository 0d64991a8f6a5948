#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class MasterAreaMotionController : public MasterController<MasterAreaMotion> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
