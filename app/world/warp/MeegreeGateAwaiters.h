#pragma once

#include "app/world/warp/GateAwaiter.h"

namespace Zorvan {

// Follows the first meet-and-greet that the player may join, whatever the area.
class WaitingRoomGateAwaiter : public GateAwaiter {
 public:
  EnumAreaType TargetType() const override { return EnumAreaType::WAITING_ROOM; }
  Task<> WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) override;
  Task<> WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) override;
};

// Follows the player's first section in the area.
class MeetAndGreetGateAwaiter : public GateAwaiter {
 public:
  EnumAreaType TargetType() const override { return EnumAreaType::MEET_AND_GREET; }
  Task<> WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) override;
  Task<> WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) override;
};

}  // namespace Zorvan
