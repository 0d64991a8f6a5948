#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterShareSettingController : public MasterController<MasterShareSetting> {
 public:
  using MasterController::MasterController;
};

namespace MasterShareSettingExtensions {

// What is shared, and the address of the picture that goes with it.
std::string LocalizedShareWord(const MasterShareSetting& setting);
std::string LocalizedShareAsset(const MasterShareSetting& setting);

}  // namespace MasterShareSettingExtensions

}  // namespace Zorvan
