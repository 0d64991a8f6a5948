#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class MasterAreaAssetController : public MasterController<MasterAreaAsset> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
