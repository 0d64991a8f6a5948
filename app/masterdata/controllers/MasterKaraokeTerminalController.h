#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeTerminalController : public MasterController<MasterKaraokeTerminal> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
