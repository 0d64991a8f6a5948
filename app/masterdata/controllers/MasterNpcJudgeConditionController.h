#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcJudgeConditionController : public MasterController<MasterNpcJudgeCondition> {
 public:
  using MasterController::MasterController;
};

}  // namespace Zorvan
