#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterLiverGiftController : public MasterController<MasterLiverGift> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
