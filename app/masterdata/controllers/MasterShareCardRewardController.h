#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterShareCardRewardController : public MasterController<MasterShareCardReward> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
