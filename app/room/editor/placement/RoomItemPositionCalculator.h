#pragma once

#include <array>
#include <optional>
#include <vector>

#include "app/room/editor/placement/RoomPlacementAreaController.h"

namespace Zorvan {

class CustomizeRoomItemController;
class RoomSpawnPoint;

// Where a new item finds room, and how far a dragged one may go. Sizes are those of an item's
// bounds in the world, and the offset leads from their middle to its pivot.
class RoomItemPositionCalculator {
 public:
  struct Result {
    Vector3 Position;
    Vector3 Normal;
  };
  // Steps along a plane's x and y.
  struct ScanPoint {
    int R, C;
  };

  // So many points are tried along each side of a plane: 5 to 50.
  explicit RoomItemPositionCalculator(int scanRate);

  void InitPlacementAreas(const std::vector<Ref<RoomPlacementAreaController>>& areas);
  // Where people arrive; they are looked at from before them.
  void InitArrivals(std::vector<Ref<RoomSpawnPoint>> arrivals) { _arrivals = std::move(arrivals); }
  // From the middle outwards.
  const std::vector<ScanPoint>& ScanPoints() const { return _scanPoints; }

  // The first free spot, on the planes that face the camera first. Rather one that hides nobody who
  // arrives, and on a wall one with nothing before it.
  std::optional<Result> TryCalcPosition(RoomPlacementType placementType, Vector3 objectSize,
                                        Vector3 offset, Vector3 cameraForward) const;
  // Onto the nearest plane and within its edges; the point itself where there is no plane.
  Result ClampPosition(RoomPlacementType placementType, Vector3 objectSize, Vector3 offset,
                       Vector3 input) const;
  // The items in the box that take part in collisions, once for each of their colliders.
  static std::vector<Ref<CustomizeRoomItemController>> OverlapCheck(const Bounds& bounds);

 private:
  bool HidesArrivals(const Bounds& box) const;
  std::vector<PlacementPlane> GetPlanes(RoomPlacementType type, Vector3 cameraForward) const;
  std::optional<PlacementPlane> GetNearestPlane(RoomPlacementType type, Vector3 point) const;

  int _scanRate;
  std::vector<ScanPoint> _scanPoints;
  std::vector<Ref<RoomPlacementAreaController>> _areas;
  std::vector<Ref<RoomSpawnPoint>> _arrivals;
};

}  // namespace Zorvan
