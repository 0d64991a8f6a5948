#pragma once

#include "app/events/aquarium/FishAnimationEventReceiver.h"
#include "app/events/aquarium/FishBase.h"
#include "app/world/effects/overlap/OverlapCalculator.h"
#include "engine/animation/Animator.h"
#include "engine/core/Tween.h"
#include "engine/math/Curve.h"
#include "engine/physics/BoxCollider.h"
#include "engine/render/ParticleSystem.h"

namespace Zorvan {

// A fish that beats its tail, and now and then darts ahead.
class FishHigh : public FishBase {
 public:
  Vector3 EvaluateSize() const override { return _bodyCollider->Size; }
  Task<> Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
              FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) override;
  void UpdateMovement() override;
  void ChangeState(State state) override;

  // Puts a clip into a slot of the animator; one that can't be loaded leaves it as it is.
  Task<> AssingMotion(std::string address, std::string clipName);
  void SetRendererActive(bool isActive);
  void OnAnimationEvent(const std::string& eventName);

 private:
  void DrawNextChange();
  void DartAhead();

  ELEMENT(Animator, _animator);
  ELEMENT(FishAnimationEventReceiver, _animEventReceiver);
  ELEMENT(SceneObject, _offsetAnchor);
  ELEMENT(BoxCollider, _bodyCollider);
  ELEMENT(OverlapCalculator, _overlapCalclator);
  OPTIONAL_ELEMENT(ParticleSystem, _accelelationFx);
  TUNED(float, _fluctuationRange, 0.1f);
  TUNED(float, _fluctuationSpeed, 1);
  TUNED(Curve, _axelCurve, Curve::Linear(0, 1, 1, 1));

  Tween _burst;
  float _stateTime = 0;
  float _nextChange = 10;
};

}  // namespace Zorvan
