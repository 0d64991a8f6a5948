#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterApplyCampaignInputFieldController
    : public MasterController<MasterApplyCampaignInputField> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
