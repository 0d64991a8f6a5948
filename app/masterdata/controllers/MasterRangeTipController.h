#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

class MasterRangeTipController : public MasterController<MasterRangeTip> {
 public:
  using MasterController::MasterController;

  // Whatever their terms, read or not.
  Rows<const MasterRangeTip*> GetRecordsByArea(int32_t areaId) const {
    return Data().Where(&MasterRangeTip::AreaId, areaId);
  }
};

// Each device remembers the tips that were read on it.
struct MasterRangeTipExtensions {
  static bool CheckRangeTipRead(const MasterRangeTip& tip);
  static void SetRangeTipRead(const MasterRangeTip& tip);
};

}  // namespace Zorvan
