#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterApplyCampaignController : public MasterController<MasterApplyCampaign> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
