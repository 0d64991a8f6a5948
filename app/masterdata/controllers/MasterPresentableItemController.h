#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

class MasterPresentableItemController : public MasterController<MasterPresentableItem> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
