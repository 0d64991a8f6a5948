#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/SoundTables.h"

namespace Zorvan {

class MasterEquipSoundsController : public MasterController<MasterEquipSounds> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
