#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

class MasterItemController : public MasterController<MasterItem> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
