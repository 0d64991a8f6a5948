#pragma once

#include "app/events/aquarium/FishBase.h"

namespace Zorvan {

// Nothing to be seen: a point that swims, for others to follow.
class FishBlank : public FishBase {
 public:
  Vector3 EvaluateSize() const override { return {}; }
  Task<> Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
              FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) override {
    co_await FishBase::Init(data, movement, infoLabel, indexInGroup, totalInGroup);
    infoLabel->SetEnable(false);
  }
  void UpdateMovement() override { Swim(*Owner(), nullptr); }
};

}  // namespace Zorvan
