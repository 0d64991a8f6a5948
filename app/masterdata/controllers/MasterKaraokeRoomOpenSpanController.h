#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeRoomOpenSpanController : public MasterController<MasterKaraokeRoomOpenSpan> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
