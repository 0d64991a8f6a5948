#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterIdCampaignController : public MasterController<MasterIdCampaign> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
