#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/CampaignTables.h"

namespace Zorvan {

class MasterShareCardController : public MasterController<MasterShareCard> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
