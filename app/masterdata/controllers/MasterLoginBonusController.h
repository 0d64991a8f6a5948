#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/tables/RewardTables.h"

namespace Zorvan {

class MasterLoginBonusController : public MasterController<MasterLoginBonus> {
 public:
  using MasterController::MasterController;

  // Those that are open now, in the order in which they are shown.
  Rows<const MasterLoginBonus*> GetSortedMstLoginBonusList() const {
    return Data().Where(OpenTermExtension::WhenOpen).OrderBy([](const MasterLoginBonus* bonus) {
      return std::pair(-bonus->Priority, -static_cast<int32_t>(bonus->Type));
    });
  }
};

}  // namespace Zorvan
