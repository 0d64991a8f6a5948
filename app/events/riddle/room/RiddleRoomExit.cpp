#include "app/events/riddle/room/RiddleRoomExit.h"

#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/world/warp/WarpParamsBuilder.h"

namespace Zorvan {

void RiddleRoomExit::Go(const MasterRiddleRoomEvent& event) {
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(
      event.ExitAreaId, MasterRiddleRoomEventExtensions::GetExitTransformPoint(event));
  if (warp) warp->Go();
}

}  // namespace Zorvan
