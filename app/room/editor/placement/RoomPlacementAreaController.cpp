/*
 * Describes the area to ComponentKinds, so that a room's data can set it up by name, and turns its
 * planes from the object's space into the world.
 */
#include "app/room/editor/placement/RoomPlacementAreaController.h"

#include "app/core/util/ZorvanLayers.h"
#include "engine/core/SceneObject.h"
#include "engine/scene/ComponentKinds.h"

namespace Zorvan {

void RoomPlacementAreaController::AddKind() {
  using Area = RoomPlacementAreaController;
  ComponentKinds::Add<Area>("RoomPlacementAreaController")
      .With<int>("placementType",
                 [](Area& area, int type) { area.PlacementType = RoomPlacementType(type); })
      .Field("placementColliders", &Area::PlacementColliders)
      .Group("plane", &Area::LocalPlanes,
             Fields<PlacementPlane>()
                 .Field("rotation", &PlacementPlane::Rotation)
                 .Field("center", &PlacementPlane::Center)
                 .Field("size", &PlacementPlane::Size));
}

void RoomPlacementAreaController::OnCreate() {
  // Drag raycasts and turn checks include this layer in their masks to find the areas.
  Owner()->Layer = ZorvanLayers::BackGroundObject;
}

std::vector<PlacementPlane> RoomPlacementAreaController::PlacementPlanes() const {
  std::vector<PlacementPlane> planes;
  // Shifted anew on each call, since the object may have moved; a list that a caller keeps goes
  // stale with the next move.
  for (const PlacementPlane& plane : LocalPlanes) planes.push_back(plane.Shift(*Owner()));
  return planes;
}

}  // namespace Zorvan
