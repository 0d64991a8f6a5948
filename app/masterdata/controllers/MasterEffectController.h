/*
 * Gives access to the effect table through the base controller, with no lookups of its own.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

class MasterEffectController : public MasterController<MasterEffect> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
