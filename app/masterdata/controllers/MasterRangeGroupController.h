#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Placement.h"
#include "app/masterdata/tables/TipTables.h"

namespace Zorvan {

class MasterRangeGroupController : public MasterController<MasterRangeGroup> {
 public:
  using MasterController::MasterController;

  // The boxes of the tip with that id.
  Rows<const MasterRangeGroup*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterRangeGroup::GroupId, groupId);
  }
};

struct MasterRangeGroupExtensions {
  static Vector3 Size(const MasterRangeGroup& range) {
    return Placement::FromThousandths(range.RangeX, 1000, range.RangeY);
  }
  static Vector3 WorldPosition(const MasterRangeGroup& range) {
    return Placement::FromThousandths(range.PositionX, range.PositionY, range.PositionZ);
  }
};

}  // namespace Zorvan
