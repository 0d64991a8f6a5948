#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/DisplayTables.h"

namespace Zorvan {

class MasterWebviewDisplayController : public MasterController<MasterWebviewDisplay> {
 public:
  using MasterController::MasterController;

  // Whatever their terms.
  Rows<const MasterWebviewDisplay*> GetRecordsByAreaId(int32_t areaId) const {
    return Data().Where(&MasterWebviewDisplay::AreaId, areaId);
  }
};

struct MasterWebviewDisplayExtensions : Placement {
  // What the board shows now; none when nothing of its group is open.
  static const MasterWebviewDisplayAsset* GetAsset(const MasterWebviewDisplay& display);
};

}  // namespace Zorvan
