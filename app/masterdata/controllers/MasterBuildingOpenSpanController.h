/*
 * Finds the opening spans of a group and turns each into a course, from which a building's agenda
 * is made.
 */
#pragma once

#include "app/masterdata/Agenda.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/BuildingTables.h"

namespace Zorvan {

class MasterBuildingOpenSpanController : public MasterController<MasterBuildingOpenSpan> {
 public:
  using MasterController::MasterController;

  Rows<const MasterBuildingOpenSpan*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterBuildingOpenSpan::GroupId, groupId);
  }
};

struct MasterBuildingOpenSpanExtensions {
  static Zorvan::Course Course(const MasterBuildingOpenSpan& span) {
    // The order matters: appear, open, close, disappear, and all four are times.
    return {span.AppearAt, span.OpenAt, span.CloseAt, span.DisappearAt};
  }
};

}  // namespace Zorvan
