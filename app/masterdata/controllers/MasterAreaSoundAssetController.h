/*
 * Gives the sound assets of areas the common table lookups and adds none.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/AreaTables.h"

namespace Zorvan {

class MasterAreaSoundAssetController : public MasterController<MasterAreaSoundAsset> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
