#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MapTables.h"

namespace Zorvan {

class MasterMiniMapController : public MasterController<MasterMiniMap> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
