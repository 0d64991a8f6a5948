#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MotionTables.h"

namespace Zorvan {

class MasterAvatarMotionController : public MasterController<MasterAvatarMotion> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
