#pragma once

#include "app/world/building/BuildingScene.h"

namespace Zorvan {

// The way into a room of a building. A performer's own room has its own spawn point, which wins.
struct BuildingAreaTransitionUtil {
  // Asks the server how the room is now. Cancelled, with a notice, when it has been given up.
  static Task<std::shared_ptr<BuildingScene::SceneParams>> CreateBuildingSceneParamAsync(
      BuildingArea buildingArea, TransformPoint spawnPoint, CancelToken token = {});
  // Ends when the change of scene has begun.
  static Task<> ToBuildingAreaAsync(BuildingArea buildingArea, std::string liverCustomRoomId = {},
                                    CancelToken token = {});
};

}  // namespace Zorvan
