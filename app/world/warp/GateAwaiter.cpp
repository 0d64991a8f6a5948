#include "app/world/warp/GateAwaiter.h"

#include "app/core/util/ReflectionUtils.h"
#include "app/world/warp/MeegreeGateAwaiters.h"
#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

const AppStatic<std::vector<std::unique_ptr<GateAwaiter>>> Awaiters;

}  // namespace

void GateAwaiterFactory::Init() {
  // LATER(live): LiveGateAwaiter joins this list
  // LATER(events): RiddleRoomGateAwaiter joins this list
  // LATER(karaoke): KaraokeRoomGateAwaiter joins this list
  *Awaiters = ReflectionUtils::GetDerivedInstances<GateAwaiter, WaitingRoomGateAwaiter,
                                                   MeetAndGreetGateAwaiter>();
}

GateAwaiter* GateAwaiterFactory::TryGetAwaiter(EnumAreaType areaType) {
  for (const auto& awaiter : *Awaiters) {
    if (awaiter->TargetType() == areaType) return awaiter.get();
  }
  return nullptr;
}

}  // namespace Zorvan
