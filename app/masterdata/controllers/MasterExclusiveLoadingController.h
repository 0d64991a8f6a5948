#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class MasterExclusiveLoadingController : public MasterController<MasterExclusiveLoading> {
 public:
  using MasterController::MasterController;

  // The loading screen that a world has at present, or none.
  const MasterExclusiveLoading* GetOpeningRecordByWorldId(int32_t worldId) const;
};

}  // namespace Zorvan
