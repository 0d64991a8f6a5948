#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/EmoteTables.h"

namespace Zorvan {

class MasterEmotesGroupController : public MasterController<MasterEmotesGroup> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
