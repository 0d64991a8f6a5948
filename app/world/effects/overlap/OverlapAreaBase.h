#pragma once

#include "engine/core/Component.h"
#include "engine/math/Math.h"
#include "engine/math/Vector3.h"
#include "engine/render/Gizmos.h"

namespace Zorvan {

struct OverlapInfo {
  // How deep a point lies in an area, from 0 to 1.
  float Ratio = 0;
  Vector3 OverlapDir;
};

struct IOverlapCalcable {
  virtual OverlapInfo CalcOverlapRatio(Vector3 point) const = 0;
};

// A volume with a soft edge.
class OverlapAreaBase : public Component, public IOverlapCalcable, public IGizmoSource {
 public:
  // The object of its collider has this tag.
  static constexpr const char* TagName = "OverlapArea";

 protected:
  // From 0 at `none` to 1 at `full`. Without a band between the two the edge is hard: all up to
  // it is inside.
  static float Strength(float distance, float full, float none) {
    if (full == none) return distance <= full ? 1 : 0;
    return Math::InverseLerp(none, full, distance);
  }
};

}  // namespace Zorvan
