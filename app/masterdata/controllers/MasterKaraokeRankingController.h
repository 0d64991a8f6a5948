/*
 * Finds the karaoke ranking that is running now.
 */
#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/tables/KaraokeTables.h"

namespace Zorvan {

class MasterKaraokeRankingController : public MasterController<MasterKaraokeRanking> {
 public:
  using MasterController::MasterController;

  // None between two rankings.
  const MasterKaraokeRanking* TryGetOpeningRanking() const {
    // Only one is returned; if terms overlap, it is the first in table order.
    return Data().FirstOrNone(OpenTermExtension::WhenOpen);
  }
};

}  // namespace Zorvan
