/*
 * Gathers the tagged areas around its owner every few physics steps and merges what they say into
 * one stored info. A direct call of CalcCurrentOverlap neither waits for the step counter nor
 * resets it.
 */
#include "app/world/effects/overlap/OverlapCalculator.h"

#include <algorithm>

#include "engine/math/Random.h"
#include "engine/physics/Physics.h"

namespace Zorvan {

void OverlapCalculator::ResetCounter() {
  // The floor of 1 keeps the upper bound above the lower one when the setting is 0 or less.
  _updateCount = Random::Range(0, std::max(*_framesPerUpdate, 1));
}

void OverlapCalculator::OnPhysicsStep() {
  // Below 1 there are no periodic looks. With 10 and a start of 7, the third step looks.
  if (*_framesPerUpdate < 1 || ++_updateCount < *_framesPerUpdate) return;
  _updateCount = 0;
  CalcCurrentOverlap();
}

void OverlapCalculator::CalcCurrentOverlap() {
  std::vector<Collider*> areas = Physics::OverlapSphere(Owner()->Position(), *_effectiveRadius);
  std::erase_if(areas, [this](const Collider* each) {
    return each->Owner() == Owner() || each->Owner()->Tag != OverlapAreaBase::TagName;
  });
  _curretInfo = MergeAreaStrength(areas);
}

OverlapInfo OverlapCalculator::MergeAreaStrength(std::span<Collider* const> areaColliders) const {
  OverlapInfo merged;
  int count = 0;
  for (const Collider* collider : areaColliders) {
    const auto* area = collider->Get<IOverlapCalcable>();
    if (!area) continue;
    const OverlapInfo info = area->CalcOverlapRatio(Owner()->Position());
    // The strongest area alone sets the ratio, while the directions are averaged, so opposite ones
    // cancel out.
    merged.Ratio = std::max(merged.Ratio, info.Ratio);
    merged.OverlapDir += info.OverlapDir;
    ++count;
  }
  // Without a single area the divisor is 1 instead of 0.
  merged.OverlapDir /= static_cast<float>(std::max(count, 1));
  return merged;
}

void OverlapCalculator::DrawGizmos(Gizmos& gizmos) const {
  gizmos.WireSphere(Owner()->Position(), *_effectiveRadius, Gizmos::Black);
}

}  // namespace Zorvan
