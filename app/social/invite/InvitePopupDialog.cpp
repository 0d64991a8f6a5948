/*
 * Runs the invitation dialog from its opening animation to the return to the side menu. Both
 * animations are skipped when the layout has no animation controller.
 */
#include "app/social/invite/InvitePopupDialog.h"

#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void InvitePopupDialog::Initialize(const Argument& argument) {
  _afterClose = argument.OnClosed;
  if (_viewOpenCloseAnimationController) {
    _viewOpenCloseAnimationController->BackButton = _closeButton.Get();
    _opening = _viewOpenCloseAnimationController->OpenAnimationAsync();
  }
  _closeButton->AddClickWithAnimation([this] { Leave(); }, Se::Back);
}

Task<> InvitePopupDialog::LeaveAsync() {
  // Sets the flag and reads its old value in one step, so a second press during the animation ends
  // here.
  if (std::exchange(_isLeaving, true)) co_return;
  if (_viewOpenCloseAnimationController) {
    // Closing starts only after the opening has finished, so the two never overlap.
    co_await _opening;
    co_await _viewOpenCloseAnimationController->CloseAnimationAsync();
  }
  Close();
  GlobalUIManager::Current().ReturnToSideMenu();
}

void InvitePopupDialog::OnClose() {
  DialogBase::OnClose();
  if (_afterClose) _afterClose();
}

}  // namespace Zorvan
