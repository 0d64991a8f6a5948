#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterEmoteController : public MasterController<MasterEmote> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
