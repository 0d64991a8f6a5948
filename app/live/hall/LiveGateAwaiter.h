#pragma once

#include "app/world/warp/GateAwaiter.h"

namespace Zorvan {

// Follows the hall's next show that the player may join. Its breaks keep a gate shut that has not
// opened yet, but close none.
class LiveGateAwaiter : public GateAwaiter {
 public:
  EnumAreaType TargetType() const override { return EnumAreaType::LIVE; }
  Task<> WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) override;
  Task<> WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) override;
};

}  // namespace Zorvan
