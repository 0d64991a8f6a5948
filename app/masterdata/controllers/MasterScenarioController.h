#pragma once

#include <array>
#include <string>

#include "app/masterdata/MasterControllerBase.h"
#include "app/masterdata/tables/NpcTables.h"

namespace Zorvan {

class MasterScenarioController : public MasterController<MasterScenario> {
 public:
  using MasterController::MasterController;


};

struct MasterScenarioExtensions {
  // As texts, empty where the action has no such argument.
  static std::array<std::string, 5> ActionArgs(const MasterScenario& scenario);
};

}  // namespace Zorvan
