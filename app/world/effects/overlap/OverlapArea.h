#pragma once

#include "app/world/effects/overlap/OverlapAreaBase.h"
#include "engine/assets/Element.h"
#include "engine/physics/BoxCollider.h"

namespace Zorvan {

// A box that fades towards its sides.
class OverlapArea : public OverlapAreaBase {
 public:
  OverlapInfo CalcOverlapRatio(Vector3 point) const override;
  void DrawGizmos(Gizmos& gizmos) const override;

  Vector3 AreaSize() const;
  Vector3 InAreaSize() const { return AreaSize() - *fadeDistanceFromEdge * 2; }
  Vector3 AreaPosition() const;
  float CalcAxisStrength(Vector3 target, Vector3 axisDirection, float inDistance,
                         float outDistance) const;
  // The point of the line through `from` that is nearest to `to`.
  static Vector3 CrossPoint(Vector3 from, Vector3 to, Vector3 direction);

  OPTIONAL_ELEMENT(BoxCollider, areaCollider);
  // Along each of its axes, in the world's units.
  TUNED(Vector3, fadeDistanceFromEdge, Vector3());
};

}  // namespace Zorvan
