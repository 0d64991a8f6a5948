#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/TextTables.h"

namespace Zorvan {

class MasterTipsTextController : public MasterController<MasterTipsText> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
