#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/MapTables.h"

namespace Zorvan {

class MasterWorldMapController : public MasterController<MasterWorldMap> {
 public:
  using MasterController::MasterController;

  // The layers to show now, from the ground up.
  Rows<const MasterWorldMap*> GetRecordsByWorldIdWhereIsOpen(int32_t worldId) const;
};

}  // namespace Zorvan
