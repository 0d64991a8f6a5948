/*
 * Gives the MasterGiftGrantItem table its own controller type, with nothing beyond the inherited
 * lookups.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterGiftGrantItemController : public MasterController<MasterGiftGrantItem> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
