#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

class MasterAreaPromoVideoController : public MasterController<MasterAreaPromoVideo> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
