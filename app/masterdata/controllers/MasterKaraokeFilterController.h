/*
 * Gives the MasterKaraokeFilter table its own controller type, with nothing beyond the inherited
 * lookups.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeFilterController : public MasterController<MasterKaraokeFilter> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
