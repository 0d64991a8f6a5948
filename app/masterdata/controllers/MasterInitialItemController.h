#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

class MasterInitialItemController : public MasterController<MasterInitialItem> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
