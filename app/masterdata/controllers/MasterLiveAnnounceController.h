/*
 * Gives the MasterLiveAnnounce table its own controller type, with nothing beyond the inherited
 * lookups.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/LiveTables.h"

namespace Zorvan {

class MasterLiveAnnounceController : public MasterController<MasterLiveAnnounce> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
