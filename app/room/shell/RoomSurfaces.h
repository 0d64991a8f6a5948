#pragma once

#include <string>
#include <vector>

#include "app/room/shell/RoomMeshRendererController.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// The floor or the walls of a built room, with their meshes. A room may lack either.
struct RoomSurface {
  explicit RoomSurface(SceneObject* object) {
    if (!object) return;
    for (auto* mesh : object->AllInChildren<RoomMeshRendererController>())
      Renderers.push_back(mesh);
  }

  std::vector<Ref<RoomMeshRendererController>> Renderers;
  // The address of the last one that was asked for.
  std::string Style;
};

struct RoomFloorController : RoomSurface {
  explicit RoomFloorController(SceneObject* floor) : RoomSurface(floor), FloorObject(floor) {}
  Ref<SceneObject> FloorObject;
};

struct RoomWallController : RoomSurface {
  explicit RoomWallController(SceneObject* wall) : RoomSurface(wall), WallObject(wall) {}
  Ref<SceneObject> WallObject;
};

}  // namespace Zorvan
