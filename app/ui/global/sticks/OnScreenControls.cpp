/*
 * Creates the movement stick and passes calls on to it. Build must come first, since MoveStick and
 * ResetToDefault use the stick without a check.
 */
#include "app/ui/global/sticks/OnScreenControls.h"

#include "app/ui/global/sticks/StickMoveController.h"
#include "engine/assets/Template.h"

namespace Zorvan {

void OnScreenControls::Build(PointerClickListener* worldTaps) {
  _moveStick = Template::Instantiate<StickMoveController>("GlobalUI/MoveStick", Owner());
  _moveStick->Owner()->SetName("moveStick");
  _moveStick->SetPointerListener(worldTaps);
}

StickMoveController& OnScreenControls::MoveStick() const {
  return *_moveStick;
}

void OnScreenControls::ResetToDefault() {
  _moveStick->Release();
}

void OnScreenControls::SetEnable(bool isEnabled) {
  // A stick that is off takes no finger, but its area still reports taps.
  for (auto* stick : Owner()->AllInChildren<OnScreenStickExt>(true)) stick->SetEnabled(isEnabled);
}

}  // namespace Zorvan
