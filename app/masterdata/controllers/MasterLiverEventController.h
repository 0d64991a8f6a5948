#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/LiverTables.h"

namespace Zorvan {

class MasterLiverEventController : public MasterController<MasterLiverEvent> {
 public:
  using MasterController::MasterController;

  // The first that is open now; none without one.
  const MasterLiverEvent* GetMasterLiverEvent() const {
    return Data().FirstOrNone([](const MasterLiverEvent* event) {
      return Term(event->OpenAt, event->CloseAt.value_or(DateTime::MaxValue())).IsOpen();
    });
  }
  bool HasOpeningRecord() const { return GetMasterLiverEvent() != nullptr; }
};

}  // namespace Zorvan
