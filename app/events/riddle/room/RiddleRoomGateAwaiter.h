#pragma once

#include "app/world/warp/GateAwaiter.h"

namespace Zorvan {

// Follows the span of the riddle behind a door, and asks the city anew when it begins or ends.
class RiddleRoomGateAwaiter : public GateAwaiter {
 public:
  EnumAreaType TargetType() const override { return EnumAreaType::RIDDLE_ROOM; }
  Task<> WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) override;
  Task<> WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) override;
};

}  // namespace Zorvan
