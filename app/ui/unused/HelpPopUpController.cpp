/*
 * Toggles a popup from its button and hides it again once the event system has something other
 * than that button selected.
 */
#include "app/ui/unused/HelpPopUpController.h"

#include "engine/ui/EventSystem.h"

namespace Zorvan {

void HelpPopUpController::OnCreate() {
  HidePopup();
  _helpButton->OnClick.AddListener([this] {
    _helpPopupContent->SetActive(!_helpPopupContent->IsActiveSelf());
    // OnEachFrame would hide the popup again if the button weren't the selected object.
    if (_helpPopupContent->IsActiveSelf()) _helpButton->Select();
  });
}

void HelpPopUpController::OnEachFrame() {
  if (!_helpPopupContent->IsActiveSelf()) return;
  if (EventSystem::Current().Selected() != _helpButton->Owner()) HidePopup();
}

}  // namespace Zorvan
