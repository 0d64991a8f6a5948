#pragma once

#include "app/events/aquarium/FishBase.h"
#include "app/events/aquarium/FishSchoolEffect.h"

namespace Zorvan {

// A whole school. The fish object stays where it is; its trace target moves, and the school with
// it.
class FishSmall : public FishBase {
 public:
  Vector3 EvaluateSize() const override { return {}; }
  Task<> Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
              FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) override;
  void UpdateMovement() override { Swim(*_traceTarget, nullptr); }
  void SetOffset(Vector3 offset) override;

 private:
  ELEMENT(SceneObject, _traceTarget);
  ELEMENT(FishSchoolEffect, _vfx);
  TUNED(float, _minSpeed, 0.25f);
  TUNED(float, _maxSpeed, 2);
  TUNED(Vector3, _spawnRange, Vector3::One());
  TUNED(Vector3, _spawnOffset, Vector3());
  TUNED(float, _scaleBias, 1);
};

}  // namespace Zorvan
