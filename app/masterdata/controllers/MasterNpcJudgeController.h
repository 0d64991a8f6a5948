#pragma once

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterNpcJudgeController : public MasterController<MasterNpcJudge> {
 public:
  using MasterController::MasterController;
};

struct MasterNpcJudgeExtensions {
  static Rows<const MasterNpcJudgeCondition*> Conditions(const MasterNpcJudge& judge);
};

}  // namespace Zorvan
