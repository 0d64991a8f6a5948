/*
 * Makes the hall known to the rest of the app: its stream service, its area kind with scene and
 * gate, and two component kinds.
 */
#include "app/live/hall/HallFeature.h"

#include "app/live/hall/JoinableLive.h"
#include "app/live/hall/LiveGateAwaiter.h"
#include "app/live/hall/LiveGlobalObject.h"
#include "app/live/hall/LiveScene.h"
#include "app/live/hall/PerformanceController.h"
#include "app/realtime/session/LiveServices.h"
#include "app/world/areas/AreaKinds.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

namespace {

// Null when no show in the area is both on air and joinable; otherwise the parameters carry the
// show along with the area and pose.
SceneParamPtr LiveOnAir(const AreaDestination& to) {
  const MasterLive* live = FindJoinableLive(to.Area.Id, SpecialEventStatus::ONLIVE);
  return live ? std::make_shared<LiveSceneParams>(to.Area, to.Pose, live) : nullptr;
}

}  // namespace

void AddHallFeature() {
  LiveServices::Register<LiveStreamService>();
  AreaKinds::Add<LiveScene>({.Type = EnumAreaType::LIVE,
                             .BuildParam = LiveOnAir,
                             .Gate = std::make_shared<LiveGateAwaiter>()});
  ComponentKinds::Add<LiveGlobalObject>("LiveGlobalObject");
  ComponentKinds::Add<PerformanceController>("PerformanceController");
}

}  // namespace Zorvan
