/*
 * Seats the user at offsets from the motion controller, for a chair and for a place of a sofa
 * alike.
 */
#include "app/world/interactables/kinds/InteractableSeat.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/MotionController.h"
#include "app/world/WorldTexts.h"

namespace Zorvan {

void InteractableSeat::AddKind() {
  // True makes the parent the range object, so a sofa's place needs a parent; false leaves the
  // seat itself.
  InteractableObject::AddKind<InteractableSeat>("InteractableSeat")
      .With<bool>("isSofa", [](InteractableSeat& seat, bool isSofa) {
        seat._seatType = isSofa ? SeatType::Sofa : SeatType::Chair;
      });
}

std::string InteractableSeat::ConfirmMessage() const {
  return Texts::SitText();
}

Task<> InteractableSeat::InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) {
  // Without a motion the use is over by now.
  if (const auto motions = MotionController()) {
    // Also reached from OnNewBody, with the offsets read afresh.
    Place(*character, motions->InteractSeatPositionHeightOffset(),
          motions->InteractSeatPositionForwardOffset());
  }
  co_return;
}

}  // namespace Zorvan
