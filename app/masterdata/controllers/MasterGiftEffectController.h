#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/GiftTables.h"

namespace Zorvan {

class MasterGiftEffectController : public MasterController<MasterGiftEffect> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
