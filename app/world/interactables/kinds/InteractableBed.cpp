/*
 * Lays the user down at offsets from the motion controller and hides the shadow until the use
 * ends.
 */
#include "app/world/interactables/kinds/InteractableBed.h"

#include "app/avatar/character/CharacterBase.h"
#include "app/avatar/motion/MotionController.h"
#include "app/world/WorldTexts.h"

namespace Zorvan {

std::string InteractableBed::ConfirmMessage() const {
  return Texts::LieDownText();
}

Task<> InteractableBed::InteractInternalAsync(Ref<CharacterBase> character, CancelToken token) {
  // Without a motion the use is over by now.
  const auto motions = MotionController();
  if (!motions) co_return;
  Place(*character, motions->InteractSleepPositionHeightOffset(),
        motions->InteractSleepPositionForwardOffset());
  // Also reached from OnNewBody, so a changed body is laid down again without its shadow.
  _character = character;
  character->DisplayShadow(false);
}

void InteractableBed::OnInteractFinish() {
  InteractablePose::OnInteractFinish();
  // Emptied by the exchange, so a finish without a sleeper touches no shadow.
  if (const auto sleeper = std::exchange(_character, nullptr)) sleeper->DisplayShadow(true);
}

}  // namespace Zorvan
