#pragma once

#include "app/world/warp/GateAwaiter.h"

namespace Zorvan {

// Follows the opening hours of karaoke rooms.
class KaraokeRoomGateAwaiter : public GateAwaiter {
 public:
  EnumAreaType TargetType() const override { return EnumAreaType::KARAOKE_ROOM; }
  Task<> WaitOpenAsync(Box<MasterArea> masterArea, CancelToken token) override;
  Task<> WaitCloseAsync(Box<MasterArea> masterArea, CancelToken token) override;
};

}  // namespace Zorvan
