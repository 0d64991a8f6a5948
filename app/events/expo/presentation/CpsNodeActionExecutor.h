#pragma once

#include "app/events/expo/presentation/CpsScript.h"
#include "engine/core/Task.h"

namespace Zorvan {

class VirtualCpsOperator;
class VirtualCpsView;
struct MasterCps;

// Carries out one kind of action in a presentation's script.
class CpsNodeActionExecutor {
 public:
  virtual ~CpsNodeActionExecutor() = default;

  void Initialize(VirtualCpsOperator& cpsOperator, const MasterCps& masterCps,
                  VirtualCpsView& virtualCpsView) {
    _operator = &cpsOperator;
    _master = &masterCps;
    _view = &virtualCpsView;
  }
  virtual CpsNodeActionType TargetType() const = 0;
  // Ends when the script may go on.
  virtual Task<> ExecuteAsync(const CpsNodeAction& nodeAction, CancelToken token) = 0;

 protected:
  VirtualCpsOperator& CpsOperator() const { return *_operator; }
  const Zorvan::MasterCps& Master() const { return *_master; }
  VirtualCpsView& View() const { return *_view; }

 private:
  VirtualCpsOperator* _operator = nullptr;
  const Zorvan::MasterCps* _master = nullptr;
  VirtualCpsView* _view = nullptr;
};

}  // namespace Zorvan
