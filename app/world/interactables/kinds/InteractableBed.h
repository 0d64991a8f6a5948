/*
 * A bed whose _sleepingPlace can be tapped within its range, and which remembers who lies on it.
 */
#pragma once

#include "app/world/interactables/kinds/InteractablePose.h"

namespace Zorvan {

class InteractableBed : public InteractablePose {
 public:
  InteractableType Type() const override { return InteractableType::Bed; }
  Objects InteractColliders() const override { return {_sleepingPlace}; }
  std::string ConfirmMessage() const override;

 protected:
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;
  void OnInteractFinish() override;

 private:
  ELEMENT(SceneObject, _sleepingPlace);
  // Null unless somebody was laid down and the use has not finished yet.
  Ref<CharacterBase> _character;
};

}  // namespace Zorvan
