#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "app/events/expo/presentation/CpsNodeActionExecutor.h"
#include "app/ui/MainServices.h"

namespace Zorvan {

enum class EnumZivazExpoVirtualCpsQuestion1Choice : std::int32_t;
enum class EnumZivazExpoVirtualCpsQuestion2Choice : std::int32_t;

// Runs a presentation: the nodes of its scripts one after the other. A choice appends the script
// that it leads to, which comes when all before it is done.
class VirtualCpsOperator : private MainServices {
 public:
  VirtualCpsOperator(VirtualCpsView& virtualCpsView, std::shared_ptr<const MasterCps> masterCps);

  void AppendScript(const CpsScript& script);
  Task<> AppendScriptAsync(std::string key, CancelToken token);
  // Until the last node is done.
  Task<> ExecuteAsync(CancelToken token);

  // What the visitor has answered so far; 0 is no answer.
  EnumZivazExpoVirtualCpsQuestion1Choice Question1Choice{};
  EnumZivazExpoVirtualCpsQuestion2Choice Question2Choice{};

 private:
  Task<> ProcessNodeAsync(CpsNode node, CancelToken token);

  std::shared_ptr<const MasterCps> _masterCps;
  std::map<CpsNodeActionType, std::unique_ptr<CpsNodeActionExecutor>> _executors;
  std::vector<CpsNode> _nodes;
};

}  // namespace Zorvan
