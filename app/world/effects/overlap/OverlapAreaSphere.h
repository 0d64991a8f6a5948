#pragma once

#include "app/world/effects/overlap/OverlapAreaBase.h"
#include "engine/assets/Element.h"
#include "engine/graphics/Color.h"
#include "engine/physics/SphereCollider.h"
#include "engine/record/Enum.h"

namespace Zorvan {

NUMBER_ENUM(OverlapSection, (None, 0), (HemiTop, 1), (HemiBottom, 2));

// A ball that fades towards its surface or, flipped, towards its middle.
class OverlapAreaSphere : public OverlapAreaBase {
 public:
  using Section = OverlapSection;

  OverlapInfo CalcOverlapRatio(Vector3 point) const override;
  void DrawGizmos(Gizmos& gizmos) const override;

  float AreaRadius() const;
  float InsideRadius() const;
  float LargestDimensionScale() const;
  Vector3 AreaPosition() const;
  Section CheckSection(Vector3 target, Vector3 center) const;
  static float Remap(float v, float min, float max, float tmin, float tmax);

  OPTIONAL_ELEMENT(SphereCollider, areaCollider);
  // A share of the radius.
  TUNED(float, fadeDistanceFromEdge, 0);

 private:
  TUNED(bool, _flipInsideOut, false);
  TUNED(Section, _maskSection, Section::None);
  // For tools that show the masked half.
  TUNED(Color, _maskSectionColor, Color(1, 0, 0, 0.25f));
};

}  // namespace Zorvan
