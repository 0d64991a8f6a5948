#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExpoTables.h"

namespace Zorvan {

class MasterExpoTutorialTextController : public MasterController<MasterExpoTutorialText> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
