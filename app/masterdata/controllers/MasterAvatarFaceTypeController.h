#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarPartTables.h"

namespace Zorvan {

class MasterAvatarFaceTypeController : public MasterController<MasterAvatarFaceType> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
