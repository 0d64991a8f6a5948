/*
 * Gives the floating promotion objects the common table lookups and adds none of its own.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

class MasterAreaPromoFloatObjectController : public MasterController<MasterAreaPromoFloatObject> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
