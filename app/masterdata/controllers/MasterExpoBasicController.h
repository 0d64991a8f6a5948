#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ExpoTables.h"

namespace Zorvan {

class MasterExpoBasicController : public MasterController<MasterExpoBasic> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
