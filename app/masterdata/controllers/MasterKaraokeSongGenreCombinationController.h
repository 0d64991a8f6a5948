#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeSongGenreCombinationController
    : public MasterController<MasterKaraokeSongGenreCombination> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
