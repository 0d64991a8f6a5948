#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterGiftController : public MasterController<MasterGift> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
