#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MotionTables.h"

namespace Zorvan {

class MasterMotionObjectController : public MasterController<MasterMotionObject> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
