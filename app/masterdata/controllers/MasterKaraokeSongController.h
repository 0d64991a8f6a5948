#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeSongController : public MasterController<MasterKaraokeSong> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
