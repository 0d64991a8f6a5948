/*
 * Builds the warp from the event's exit area and transform point and hands it to GoThereOrHome; an
 * event that yields no warp ends the call there, with the player still in the room.
 */
#include "app/events/riddle/room/RiddleRoomExit.h"

#include "app/core/SceneMainBase.h"
#include "app/masterdata/controllers/MasterRiddleRoomEventController.h"
#include "app/world/warp/GoThereOrHome.h"
#include "engine/core/SceneManager.h"

namespace Zorvan {

void RiddleRoomExit::Go(const MasterRiddleRoomEvent& event) {
  const auto warp = WarpParamsBuilder::TryBuildWarpParam(
      event.ExitAreaId, MasterRiddleRoomEventExtensions::GetExitTransformPoint(event));
  // The dialog that leads out closes before the answer.
  const Ref<SceneMainBase> room = App::Current().Scenes().FindFirst<SceneMainBase>();
  if (warp) GoThereOrHome(*warp, {}, room->LifeToken());
}

}  // namespace Zorvan
