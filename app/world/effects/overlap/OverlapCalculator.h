#pragma once

#include <span>

#include "app/world/effects/overlap/OverlapAreaBase.h"
#include "engine/assets/Element.h"

namespace Zorvan {

class Collider;

// Knows how deep its object lies in the overlap areas around it; it looks every few physics steps.
class OverlapCalculator : public Component, public IGizmoSource {
 public:
  const OverlapInfo& CurrentInfo() const { return _curretInfo; }

  // To a step by chance, so that many calculators do not all look in the same one.
  void ResetCounter();
  void CalcCurrentOverlap();
  OverlapInfo MergeAreaStrength(std::span<Collider* const> areaColliders) const;
  void DrawGizmos(Gizmos& gizmos) const override;

 private:
  void OnCreate() override { ResetCounter(); }
  void OnPhysicsStep() override;

  TUNED(float, _effectiveRadius, 1);
  TUNED(int, _framesPerUpdate, 10);
  OverlapInfo _curretInfo;
  int _updateCount = 0;
};

}  // namespace Zorvan
