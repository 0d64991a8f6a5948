#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarPartTables.h"

namespace Zorvan {

class MasterAvatarBodyPartController : public MasterController<MasterAvatarBodyPart> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
