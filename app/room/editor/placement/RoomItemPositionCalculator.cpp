/*
 * Scans the planes of one placement type for a spot whose box meets nothing solid, and clamps a
 * dragged point onto the nearest plane of its type. Both work in the plane's own two axes and
 * allow for the offset between middle and pivot, so the positions they return are pivots.
 * InitPlacementAreas has to come first, as there are no planes without it; without arrivals no
 * spot counts as hiding one.
 */
#include "app/room/editor/placement/RoomItemPositionCalculator.h"

#include <algorithm>
#include <cmath>
#include <limits>

#include "app/core/util/ZorvanLayers.h"
#include "app/room/editor/items/CustomizeRoomItemController.h"
#include "app/room/shell/RoomSpawnPoint.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

using ScanPoint = RoomItemPositionCalculator::ScanPoint;

// What hangs on a wall wants nothing so close before and below it: curtains hang off theirs, and a
// bed's head is higher than what one bumps into.
constexpr float ViewOfWall = 0.45f;
// People who arrive are seen from there, over a carpet but not through a shelf.
constexpr float ViewOfArrivals = 2.5f, BesideArrivals = 0.5f, KneeHeight = 0.3f;

// Walks the square inwards from (0, 0), turning at an edge or at a point already seen, then
// reverses the walk. For size 3 it ends in (1, 1), so the result begins there and closes with (0,
// 0).
std::vector<ScanPoint> MakeReverseSpiralMatrix(int size) {
  std::vector<ScanPoint> points;
  std::vector<bool> isSeen(size * size);
  ScanPoint at{0, 0}, step{0, 1};
  while (std::ssize(points) < size * size) {
    points.push_back(at);
    isSeen[at.R * size + at.C] = true;
    const int r = at.R + step.R, c = at.C + step.C;
    if (std::min(r, c) < 0 || std::max(r, c) >= size || isSeen[r * size + c])
      step = {step.C, -step.R};
    at = {at.R + step.R, at.C + step.C};
  }
  std::ranges::reverse(points);
  return points;
}

std::vector<Collider*> CollidersIn(const Bounds& box) {
  return Physics::OverlapBox(box.Center, box.Extents, {}, ZorvanLayers::RoomObjectMask,
                             QueryTriggers::Collide);
}

CustomizeRoomItemController* SolidItemOf(const Collider& collider) {
  auto* item = collider.Get<CustomizeRoomItemController>();
  return item && item->IsAllowCollision() ? item : nullptr;
}

bool IsNotCollide(const Bounds& box) {
  return std::ranges::none_of(CollidersIn(box), [](const Collider* collider) {
    return collider->Owner()->Layer == ZorvanLayers::Default || SolidItemOf(*collider);
  });
}

// What hangs on a wall is turned with it, and so takes its breadth along whichever wall it is. It
// hangs by the middle of its back.
void HangOn(const PlacementPlane& wall, Vector3& size, Vector3& offset) {
  // The thinner side is the depth. An item of 0.2 along x and 1.5 along z is thin along x, so its
  // offset to the back is read from there.
  const bool isSideways = size.X < size.Z;
  const float back = std::abs(isSideways ? offset.X : offset.Z);
  // std::minmax returns references into size, so both have to be read before size is written
  // below.
  const auto [depth, breadth] = std::minmax(size.X, size.Z);
  const Vector3 turned = wall.Rotation.Rotate({breadth, size.Y, depth});
  size = Vector3::Max(turned, -turned);
  offset = wall.Rotation.Rotate({0, offset.Y, -back});
}

// Where the item is larger than the plane, `low` lies above `high`.
float Clamped(float value, float low, float high) {
  return value < low ? low : value > high ? high : value;
}

}  // namespace

// _scanRate is declared before _scanPoints, so the spiral is built from the clamped rate; the
// members must keep that order. The lower limit also keeps _scanRate - 1 from being zero where the
// step is divided by it.
RoomItemPositionCalculator::RoomItemPositionCalculator(int scanRate)
    : _scanRate(std::clamp(scanRate, 5, 50)), _scanPoints(MakeReverseSpiralMatrix(_scanRate)) {}

void RoomItemPositionCalculator::InitPlacementAreas(
    const std::vector<Ref<RoomPlacementAreaController>>& areas) {
  _areas = areas;
  // With the Default areas gone, that type has no planes: TryCalcPosition finds nothing and
  // ClampPosition returns its input.
  std::erase_if(_areas,
                [](const auto& area) { return area->PlacementType == RoomPlacementType::Default; });
}

std::optional<RoomItemPositionCalculator::Result> RoomItemPositionCalculator::TryCalcPosition(
    RoomPlacementType placementType, Vector3 objectSize, Vector3 offset,
    Vector3 cameraForward) const {
  // The order matters: the choosy pass over walls stops at the first plane that faces away, which
  // is right only while the later ones do so too.
  const std::vector<PlacementPlane> planes = GetPlanes(placementType, cameraForward);
  const auto find = [&](bool isChoosy) -> std::optional<Result> {
    const float view = isChoosy && placementType == RoomPlacementType::Wall ? ViewOfWall : 0;
    for (const PlacementPlane& plane : planes) {
      // A hidden wall is worse than any spot that one sees.
      if (view > 0 && Vector3::Dot(plane.Normal(), cameraForward) > 0) break;
      Vector3 size = objectSize, lead = offset;
      if (placementType == RoomPlacementType::Wall) HangOn(plane, size, lead);
      const Vector2 taken = plane.InverseTransformSize(size);
      // The lowest pivot that keeps the item inside the edge. On a side of 6, an item of 1 without
      // offset starts at -2.5 and has 5 to move, so 11 points lie 0.5 apart.
      const Vector2 start = plane.Min() + taken / 2 + plane.InverseTransformOffset(lead);
      const Vector2 step = (plane.Size - taken) / (_scanRate - 1.f);
      for (const ScanPoint point : _scanPoints) {
        const Vector3 candidate =
            plane.TransformPoint(start + Vector2{step.X * point.R, step.Y * point.C});
        // Where the item would really be: its pivot is seldom its middle.
        Bounds room{candidate - lead, size / 2};
        // A view of 0 leaves the box as it is. Otherwise it is joined with a copy moved out along
        // the normal and down, so the space between is searched too.
        const Vector3 seenFrom = (plane.Normal() + Vector3::Down()) * view;
        room.Encapsulate(Bounds{room.Center + seenFrom, room.Extents});
        if (isChoosy && HidesArrivals(room)) continue;
        if (IsNotCollide(room)) return Result{candidate, plane.Normal()};
      }
    }
    return std::nullopt;
  };
  // The second pass drops both wishes, so an item is turned away only when each scanned spot on
  // each plane is blocked.
  const auto best = find(true);
  return best ? best : find(false);
}

bool RoomItemPositionCalculator::HidesArrivals(const Bounds& box) const {
  // Widening the box instead of the ray lets one ray stand for a path that reaches 0.5 to either
  // side.
  const Bounds wide{box.Center, box.Extents + Vector3{BesideArrivals, 0, BesideArrivals}};
  return std::ranges::any_of(_arrivals, [&](const Ref<RoomSpawnPoint>& arrival) {
    const SceneObject& place = *arrival->Owner();
    const auto met = wide.Raycast({place.Position() + Vector3{0, KneeHeight, 0}, place.Forward()});
    return met && *met < ViewOfArrivals;
  });
}

RoomItemPositionCalculator::Result RoomItemPositionCalculator::ClampPosition(
    RoomPlacementType placementType, Vector3 objectSize, Vector3 offset, Vector3 input) const {
  const std::optional<PlacementPlane> plane = GetNearestPlane(placementType, input);
  if (!plane) return {input, Vector3::Up()};
  const Vector2 point = plane->InverseTransformPoint(input);
  // Half of what is left over on each axis. A side of 6 and an item of 1 give 2.5; an offset of
  // 0.2 then moves the range to -2.3 up to 2.7, because it is the pivot that is clamped.
  const Vector2 play = (plane->Size - plane->InverseTransformSize(objectSize)) / 2;
  const Vector2 middle = plane->InverseTransformOffset(offset), low = middle - play,
                high = middle + play;
  return {plane->TransformPoint({Clamped(point.X, low.X, high.X), Clamped(point.Y, low.Y, high.Y)}),
          plane->Normal()};
}

std::vector<Ref<CustomizeRoomItemController>> RoomItemPositionCalculator::OverlapCheck(
    const Bounds& bounds) {
  std::vector<Ref<CustomizeRoomItemController>> items;
  for (const Collider* collider : CollidersIn(bounds)) {
    if (auto* item = SolidItemOf(*collider)) items.push_back(item);
  }
  return items;
}

std::vector<PlacementPlane> RoomItemPositionCalculator::GetPlanes(RoomPlacementType type,
                                                                  Vector3 cameraForward) const {
  std::vector<PlacementPlane> planes;
  for (const auto& area : _areas) {
    if (area->PlacementType != type) continue;
    for (const PlacementPlane& plane : area->PlacementPlanes()) planes.push_back(plane);
  }
  // A dot of -1 faces the camera and 1 faces away, so ascending order puts the visible planes
  // first. Equal ones keep the order of their areas.
  std::ranges::stable_sort(planes, {}, [&](const PlacementPlane& plane) {
    return Vector3::Dot(plane.Normal(), cameraForward);
  });
  return planes;
}

// Measured in the area's own space, because the editor pans by moving the room off the origin.
std::optional<PlacementPlane> RoomItemPositionCalculator::GetNearestPlane(RoomPlacementType type,
                                                                          Vector3 point) const {
  std::optional<PlacementPlane> nearest;
  float least = std::numeric_limits<float>::max();
  for (const auto& area : _areas) {
    if (area->PlacementType != type) continue;
    for (const PlacementPlane& plane : area->LocalPlanes) {
      const float distance = plane.GetDistanceToPoint(area->Owner()->InverseTransformPoint(point));
      // The distance is signed, so a point dragged through a wall chooses that wall over one it is
      // still in front of: -0.2 beats 0.5. On a tie the earlier plane stays.
      if (distance >= least) continue;
      least = distance;
      nearest = plane.Shift(*area->Owner());
    }
  }
  return nearest;
}

}  // namespace Zorvan
