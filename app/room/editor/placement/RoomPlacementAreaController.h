#pragma once

#include <vector>

#include "app/masterdata/RoomKinds.h"
#include "app/room/editor/placement/PlacementPlane.h"
#include "engine/physics/Collider.h"

namespace Zorvan {

// Marks in a room's shell where items of one kind may be put:
//   RoomPlacementAreaController placementType=1 placementColliders=COL_floor
//     plane center=0,0,0 rotation=-90,0,0 size=6,6
class RoomPlacementAreaController : public Component {
 public:
  static void AddKind();

  RoomPlacementType PlacementType = RoomPlacementType::Default;
  // What a drag runs along, and what keeps the other kinds from turning.
  std::vector<Ref<Collider>> PlacementColliders;
  std::vector<PlacementPlane> LocalPlanes;

  // Where they are in the world now.
  std::vector<PlacementPlane> PlacementPlanes() const;

 protected:
  void OnCreate() override;
};

}  // namespace Zorvan
