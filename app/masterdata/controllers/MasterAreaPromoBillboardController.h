#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

class MasterAreaPromoBillboardController : public MasterController<MasterAreaPromoBillboard> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
