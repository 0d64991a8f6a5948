#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/SoundTables.h"

namespace Zorvan {

class MasterVoiceController : public MasterController<MasterVoice> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
