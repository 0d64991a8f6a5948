#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterGiftTriggerController : public MasterController<MasterGiftTrigger> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
