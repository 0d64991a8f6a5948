#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

struct MasterLiverEventExtensions {
  // One without an end is always open.
  static bool IsOpening(const MasterLiverEvent& event, DateTime now = ServerDateTime::Now()) {
    return !event.CloseAt || Term(event.OpenAt, *event.CloseAt).IsOpen(now);
  }
};

class MasterLiverEventController : public MasterController<MasterLiverEvent> {
 public:
  using MasterController::MasterController;

  // The first that is open now; none without one.
  const MasterLiverEvent* GetMasterLiverEvent() const {
    return Data().FirstOrNone([now = ServerDateTime::Now()](const MasterLiverEvent* event) {
      return MasterLiverEventExtensions::IsOpening(*event, now);
    });
  }
  bool HasOpeningRecord() const { return GetMasterLiverEvent() != nullptr; }
};

}  // namespace Zorvan
