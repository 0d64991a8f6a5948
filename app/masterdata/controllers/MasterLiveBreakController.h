/*
 * Finds the breaks of a show by its LiveId, and turns a break row into a Term.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/Term.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class MasterLiveBreakController : public MasterController<MasterLiveBreak> {
 public:
  using MasterController::MasterController;

  // A show may have several breaks, or none, which gives an empty sequence.
  Rows<const MasterLiveBreak*> GetRecordsByLiveId(int32_t liveId) const {
    return Data().Where(&MasterLiveBreak::LiveId, liveId);
  }
};

struct MasterLiveBreakExtensions {
  static Term BreakTerm(const MasterLiveBreak& pause) { return {pause.BeginsAt, pause.EndsAt}; }
};

}  // namespace Zorvan
