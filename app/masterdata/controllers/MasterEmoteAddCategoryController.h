#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterEmoteAddCategoryController : public MasterController<MasterEmoteAddCategory> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
