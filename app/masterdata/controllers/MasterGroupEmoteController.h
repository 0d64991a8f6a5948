/*
 * Gives the MasterGroupEmote table its own controller type, with nothing beyond the inherited
 * lookups.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterGroupEmoteController : public MasterController<MasterGroupEmote> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
