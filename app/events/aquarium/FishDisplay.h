#pragma once

#include "app/events/aquarium/FishBase.h"

namespace Zorvan {

// A fish that turns on a stand. Whoever steps up to it can read about it.
class FishDisplay : public FishBase {
 public:
  Vector3 EvaluateSize() const override { return {}; }
  Task<> Init(std::shared_ptr<const FishData> data, MovementFieldBase* movement,
              FishInfoPresenterBase* infoLabel, int indexInGroup, int totalInGroup) override;
  void UpdateMovement() override;

 protected:
  void OnCreate() override;

 private:
  void ShowCaption(bool isShown);

  ELEMENT(SceneObject, _anchor);
  TUNED(float, _rotateSpeed, 0);
  TUNED(Vector3, _rotateAxis, Vector3::Up());
};

}  // namespace Zorvan
