#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeRankingController : public MasterController<MasterKaraokeRanking> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
