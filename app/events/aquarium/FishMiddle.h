/*
 * Declares a fish that takes its size from a collider and its motion from the base's Swim and Bob,
 * with no animator.
 */
#pragma once

#include "app/events/aquarium/FishBase.h"
#include "app/world/effects/overlap/OverlapCalculator.h"
#include "engine/physics/BoxCollider.h"

namespace Zorvan {

// A fish whose model does not move by itself.
class FishMiddle : public FishBase {
 public:
  Vector3 EvaluateSize() const override { return _bodyCollider->Size; }
  Task<> Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
              FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) override;
  void UpdateMovement() override;
  void SetRendererActive(bool isActive);

 private:
  // Bobs, and holds the renderers that Init hides; a renderer placed outside it would show during
  // set-up.
  ELEMENT(SceneObject, _offsetAnchor);
  ELEMENT(BoxCollider, _bodyCollider);
  ELEMENT(OverlapCalculator, _overlapCalclator);
  TUNED(float, _fluctuationRange, 0.1f);
  TUNED(float, _fluctuationSpeed, 1);
};

}  // namespace Zorvan
