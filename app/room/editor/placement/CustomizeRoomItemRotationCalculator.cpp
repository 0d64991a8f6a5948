/*
 * Tests an item's box at four quarter turns about its pivot and steps among those that fit.
 * CheckRotatable fills _isEnable from physics overlaps and from the edges of the parent's top, and
 * TryRotate only reads it. So CheckRotatable has to run after Init, and again once the item or its
 * surroundings have moved.
 */
#include "app/room/editor/placement/CustomizeRoomItemRotationCalculator.h"

#include <algorithm>

#include "app/core/util/ZorvanLayers.h"
#include "app/room/editor/items/CustomizeInteriorController.h"
#include "app/room/editor/placement/OrnamentPlacementArea.h"
#include "engine/core/SceneObject.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

namespace {

constexpr int Turns = 4;

Quaternion Preset(int index) {
  return Quaternion::FromEuler({0, index * 90.f, 0});
}

bool StaysOnItsParent(const CustomizeRoomItemController& item, const Bounds& box) {
  // An ornament that was pushed to the edge lies on it but for rounding.
  constexpr float Rounding = 1e-5f;
  const auto* interior = dynamic_cast<const CustomizeInteriorController*>(&item);
  if (!interior || !item.IsOrnament() || !interior->ParentInterior()) return true;
  const OrnamentPlacementArea* area = interior->ParentInterior()->OrnamentPlacementArea();
  if (!area) return true;
  const Bounds top = area->Bounds();
  // The larger overhang of the two sides, for each axis: a top that begins at -0.5 and a box that
  // begins at -0.6 give 0.1, which fails. Height is left out of the test below.
  const Vector3 beyond = Vector3::Max(top.Min() - box.Min(), box.Max() - top.Max());
  return beyond.X <= Rounding && beyond.Z <= Rounding;
}

}  // namespace

bool CustomizeRoomItemRotationCalculator::CheckRotatable(const CustomizeRoomItemController& item) {
  if (item.IsLockRotation()) return false;
  // Offset and extents are taken back to the unturned item, so that each preset starts from the
  // same box. A turn by 90 makes extents of 0.5, 1, 0.25 into 0.25, 1, 0.5, with signs that Max
  // drops.
  const Quaternion unturned = item.Owner()->Rotation().Inverse();
  const Vector3 offset = unturned.Rotate(item.CenterOffset());
  const Vector3 extents = unturned.Rotate(item.Bounds().Extents);
  for (int index = 0; index < Turns; ++index) {
    const Vector3 turned = Preset(index).Rotate(extents);
    const Bounds box{item.Owner()->Position() - Preset(index).Rotate(offset),
                     Vector3::Max(turned, -turned)};
    _isEnable[index] = IsClear(item, box) && StaysOnItsParent(item, box);
  }
  return std::ranges::count(_isEnable, true) > 1;
}

int CustomizeRoomItemRotationCalculator::CalcIndex(Quaternion rotation) {
  for (int index = 0; index < Turns; ++index) {
    if (Quaternion::Dot(Preset(index), rotation) > 0.999999f) return index;
  }
  return -1;
}

std::optional<Quaternion> CustomizeRoomItemRotationCalculator::TryRotate(int& currentIndex) const {
  for (int step = 1; step <= Turns; ++step) {
    // From -1 the steps try 0, 1, 2 and 3; from a real index the fourth comes back to it and is
    // skipped.
    const int next = (currentIndex + step) % Turns;
    if (next != currentIndex && _isEnable[next]) return Preset(currentIndex = next);
  }
  return std::nullopt;
}

bool CustomizeRoomItemRotationCalculator::IsClear(const CustomizeRoomItemController& item,
                                                  const Bounds& box) const {
  constexpr int Mask = ZorvanLayers::RoomObjectMask | ZorvanLayers::BackGroundObjectMask;
  for (const Collider* hit :
       Physics::OverlapBox(box.Center, box.Extents, {}, Mask, QueryTriggers::Collide)) {
    // Asked before the exemptions below, so another kind's area blocks even an item that takes no
    // part in collisions.
    if (BoundsOtherKind(*hit, item.PlacementType())) return false;
    const auto* other = hit->Get<CustomizeRoomItemController>();
    if (!other || other == &item || item.IsIgnoring(*hit)) continue;
    if (other->IsAllowCollision() && item.IsAllowCollision() && !item.HasChild(*other))
      return false;
  }
  return true;
}

bool CustomizeRoomItemRotationCalculator::BoundsOtherKind(const Collider& collider,
                                                          RoomPlacementType type) const {
  return std::ranges::any_of(_areas, [&](const auto& area) {
    return area->PlacementType != type && Holds(area->PlacementColliders, collider);
  });
}

}  // namespace Zorvan
