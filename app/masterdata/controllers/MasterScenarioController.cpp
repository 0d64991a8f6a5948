/*
 * Turns the optional number arguments of a scenario action into texts.
 */
#include "app/masterdata/controllers/MasterScenarioController.h"

namespace Zorvan {

std::array<std::string, 5> MasterScenarioExtensions::ActionArgs(const MasterScenario& scenario) {
  const auto text = [](const std::optional<int32_t>& argument) {
    return argument ? std::to_string(*argument) : std::string();
  };
  // Positions are kept: 7, none and 0 in the first three give "7", "" and "0".
  return {text(scenario.ActionArg1), text(scenario.ActionArg2), text(scenario.ActionArg3),
          text(scenario.ActionArg4), text(scenario.ActionArg5)};
}

}  // namespace Zorvan
