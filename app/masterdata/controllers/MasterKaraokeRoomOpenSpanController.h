#pragma once

#include "app/masterdata/Agenda.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

struct MasterKaraokeRoomOpenSpanExtensions {
  static Course OpenCourse(const MasterKaraokeRoomOpenSpan& span) {
    return {span.OpenAt, span.OpenAt, span.CloseAt, span.CloseAt};
  }
};

class MasterKaraokeRoomOpenSpanController : public MasterController<MasterKaraokeRoomOpenSpan> {
 public:
  using MasterController::MasterController;

  Agenda GetAgendaByGroupId(int32_t groupId) const {
    return Agenda(Data()
                      .Where(&MasterKaraokeRoomOpenSpan::GroupId, groupId)
                      .Select([](const auto* span) {
                        return MasterKaraokeRoomOpenSpanExtensions::OpenCourse(*span);
                      })
                      .ToList());
  }
};

}  // namespace Zorvan
