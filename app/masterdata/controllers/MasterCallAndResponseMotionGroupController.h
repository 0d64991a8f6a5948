/*
 * Looks up the motions of call-and-response groups; several rows can share a GroupId, so the
 * lookup gives all of them, or an empty result.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class MasterCallAndResponseMotionGroupController
    : public MasterController<MasterCallAndResponseMotionGroup> {
 public:
  using MasterController::MasterController;

  Rows<const MasterCallAndResponseMotionGroup*> GetRecordsByGroupId(int32_t groupId) const {
    return Data().Where(&MasterCallAndResponseMotionGroup::GroupId, groupId);
  }
};

}  // namespace Zorvan
