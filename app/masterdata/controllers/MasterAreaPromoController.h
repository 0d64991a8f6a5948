#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

class MasterAreaPromoController : public MasterController<MasterAreaPromo> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
