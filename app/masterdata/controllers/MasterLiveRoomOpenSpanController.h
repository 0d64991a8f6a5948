#pragma once

#include "app/masterdata/Agenda.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiveRoomOpenSpanController : public MasterController<MasterLiveRoomOpenSpan> {
 public:
  using MasterController::MasterController;

  Rows<const MasterLiveRoomOpenSpan*> GetRecordsByGroup(int32_t groupId) const {
    return Data().Where(&MasterLiveRoomOpenSpan::GroupId, groupId);
  }
};

struct MasterLiveRoomOpenSpanExtensions {
  static Zorvan::Course Course(const MasterLiveRoomOpenSpan& span) {
    return {span.AppearAt, span.OpenAt, span.CloseAt, span.DisappearAt};
  }
};

}  // namespace Zorvan
