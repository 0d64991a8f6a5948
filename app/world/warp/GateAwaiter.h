#pragma once

#include "app/masterdata/tables/AreaTables.h"
#include "engine/core/Task.h"

namespace Zorvan {

// Waits for the moment at which the areas of a kind (AreaKinds), which need a running event, open
// or close. A wait that is cancelled means that there is no such moment to come.
class GateAwaiter {
 public:
  virtual ~GateAwaiter() = default;

  virtual EnumAreaType TargetType() const = 0;
  virtual Task<> WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token = {}) = 0;
  virtual Task<> WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token = {}) = 0;
};

struct GateAwaiterFactory {
  // None for areas without a gate.
  static GateAwaiter* TryGetAwaiter(EnumAreaType areaType);
};

}  // namespace Zorvan
