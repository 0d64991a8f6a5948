#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/OpenTermExtension.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterIdCampaignController : public MasterController<MasterIdCampaign> {
 public:
  using MasterController::MasterController;

  // The first campaign that is open now; none without one.
  const MasterIdCampaign* TryGetOpenRecord() const {
    return Data().FirstOrNone(OpenTermExtension::WhenOpen);
  }
};

}  // namespace Zorvan
