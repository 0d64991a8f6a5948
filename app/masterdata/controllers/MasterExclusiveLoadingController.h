#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class MasterExclusiveLoadingController : public MasterController<MasterExclusiveLoading> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
