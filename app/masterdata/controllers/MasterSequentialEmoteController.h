#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterSequentialEmoteController : public MasterController<MasterSequentialEmote> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
