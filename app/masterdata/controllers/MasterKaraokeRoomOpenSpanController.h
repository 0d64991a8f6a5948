/*
 * Tells whether a group of karaoke opening spans is open now, and turns its spans into an agenda.
 */
#pragma once

#include "app/masterdata/Agenda.h"
#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

struct MasterKaraokeRoomOpenSpanExtensions {
  static Course OpenCourse(const MasterKaraokeRoomOpenSpan& span) {
    // A Course takes four times, but a span has only two, so each stands twice: 18:00 to 23:00
    // becomes 18:00, 18:00, 23:00, 23:00.
    return {span.OpenAt, span.OpenAt, span.CloseAt, span.CloseAt};
  }
};

class MasterKaraokeRoomOpenSpanController : public MasterController<MasterKaraokeRoomOpenSpan> {
 public:
  using MasterController::MasterController;

  // One open span is enough; a group without spans is closed.
  bool IsGroupOpening(int32_t groupId) const {
    return Data()
        .Where(&MasterKaraokeRoomOpenSpan::GroupId, groupId)
        .Where(OpenTermExtension::WhenOpen)
        .Any();
  }
  // Takes all spans of the group, open now or not.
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
