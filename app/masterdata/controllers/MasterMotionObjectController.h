#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MotionTables.h"

namespace Zorvan {

class MasterMotionObjectController : public MasterController<MasterMotionObject> {
 public:
  using MasterController::MasterController;
};

namespace MasterMotionObjectExtensions {

// None stands for an id without a motion; what is no number is left out.
Rows<const MasterAvatarMotion*> GetAvatarMotions(const MasterMotionObject& motionObject);

}  // namespace MasterMotionObjectExtensions

}  // namespace Zorvan
