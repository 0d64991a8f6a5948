#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterMessageItemGiftController : public MasterController<MasterMessageItemGift> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
