#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/ItemTables.h"

namespace Zorvan {

class MasterMaterialController : public MasterController<MasterMaterial> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
