#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MapTables.h"

namespace Zorvan {

class MasterMiniMapObjectController : public MasterController<MasterMiniMapObject> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
