#pragma once

#include "app/world/interactables/kinds/InteractablePose.h"
#include "engine/core/Needed.h"

namespace Zorvan {

// A chair, or one place of a sofa.
class InteractableSeat : public InteractablePose {
 public:
  enum class SeatType { Chair, Sofa };

  static void AddKind();

  InteractableType Type() const override { return InteractableType::Seat; }
  Objects InteractColliders() const override { return {_sittingPlace}; }
  std::string ConfirmMessage() const override;

 protected:
  // The places of a sofa may share the sofa's range.
  SceneObject* RangeObject() const override {
    return _seatType == SeatType::Sofa ? &Needed(*this, Owner()->Parent()) : Owner();
  }
  Task<> InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) override;

 private:
  ELEMENT(SceneObject, _sittingPlace);
  SeatType _seatType = SeatType::Chair;
};

}  // namespace Zorvan
