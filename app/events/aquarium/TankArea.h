#pragma once

#include "app/world/effects/overlap/OverlapAreaBase.h"
#include "engine/assets/Element.h"
#include "engine/physics/BoxCollider.h"

namespace Zorvan {

// A tank to stay in: the nearer a fish comes to the glass, the more it is led back.
class TankArea : public OverlapAreaBase {
 public:
  // Nothing in the middle, and all at the glass; the direction is that of the glass.
  OverlapInfo CalcOverlapRatio(Vector3 point) const override;
  void DrawGizmos(Gizmos& gizmos) const override;

 private:
  ELEMENT(BoxCollider, _areaCollider);
  // How far from each side it begins, in metres.
  TUNED(Vector3, _margin, Vector3::One());
};

}  // namespace Zorvan
