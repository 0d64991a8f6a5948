#pragma once

#include "app/room/editor/placement/ColliderBounds.h"

namespace Zorvan {

// Below a piece of furniture: ornaments may stand on the box colliders on and below its object.
class OrnamentPlacementArea : public Component {
 public:
  Zorvan::Bounds Bounds() const { return BoundsOf(_colliders); }
  // The first that holds the point, or else the first of all.
  Collider* GetClickedCollider(Vector3 position) const;
  // On top of that box, as near the point as an ornament of this size stays on it.
  Vector3 CalcPlacementPosition(Vector3 position, Vector3 objectSize) const;

 protected:
  void OnCreate() override;

 private:
  ColliderList _colliders;
};

}  // namespace Zorvan
