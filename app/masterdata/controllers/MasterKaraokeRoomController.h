#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeRoomController : public MasterController<MasterKaraokeRoom> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
