#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/PromotionTables.h"

namespace Zorvan {

class MasterDisplayVideoController : public MasterController<MasterDisplayVideo> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
