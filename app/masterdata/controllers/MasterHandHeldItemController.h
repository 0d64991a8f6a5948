#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AvatarTables.h"

namespace Zorvan {

class MasterHandHeldItemController : public MasterController<MasterHandHeldItem> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
