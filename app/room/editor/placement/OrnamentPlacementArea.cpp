/*
 * Collects the box colliders once at creation and reads their world bounds anew at each call, so a
 * top that moves is followed, but a box added later is not.
 */
#include "app/room/editor/placement/OrnamentPlacementArea.h"

#include <algorithm>

#include "engine/core/SceneObject.h"
#include "engine/physics/BoxCollider.h"

namespace Zorvan {

void OrnamentPlacementArea::OnCreate() {
  for (BoxCollider* box : Owner()->AllInChildren<BoxCollider>()) _colliders.push_back(box);
}

Collider* OrnamentPlacementArea::GetClickedCollider(Vector3 position) const {
  for (const auto& box : _colliders) {
    if (box->WorldBounds().Contains(position)) return box;
  }
  return _colliders.empty() ? nullptr : _colliders[0].Get();
}

Vector3 OrnamentPlacementArea::CalcPlacementPosition(Vector3 position, Vector3 objectSize) const {
  const Collider* clicked = GetClickedCollider(position);
  if (!clicked) return position;
  const Zorvan::Bounds box = clicked->WorldBounds();
  // Never below zero, so an ornament wider than the top is centred and std::clamp gets its limits
  // in order. A half top of 0.5 and an ornament of 0.4 leave 0.3 each way.
  const Vector3 free = Vector3::Max(box.Extents - objectSize / 2, {});
  return {std::clamp(position.X, box.Center.X - free.X, box.Center.X + free.X), box.Max().Y,
          std::clamp(position.Z, box.Center.Z - free.Z, box.Center.Z + free.Z)};
}

}  // namespace Zorvan
