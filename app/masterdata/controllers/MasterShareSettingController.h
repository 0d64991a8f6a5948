#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterShareSettingController : public MasterController<MasterShareSetting> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
