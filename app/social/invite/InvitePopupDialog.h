/*
 * Declares the dialog around the invitation panel. The close button and the back key share one way
 * out, Leave, which starts LeaveAsync without waiting for it.
 */
#pragma once

#include <functional>

#include "app/social/invite/InviteController.h"
#include "app/ui/dialogs/BaseDialog.h"
#include "app/ui/views/ViewOpenCloseAnimationController.h"

namespace Zorvan {

// The invitation link, as the side menu offers it; it leads back there.
class InvitePopupDialog : public BaseDialog<InvitePopupDialog> {
 public:
  struct Argument {
    std::function<void()> OnClosed;
  };

  static DialogOptions DefaultOptions() {
    // The optional view controller animates this dialog, in place of the pop-up animation.
    return {.DialogType = EDialogType::Leave, .HasPopUpAnimation = false};
  }

 protected:
  void Initialize(const Argument& argument);
  bool GoBackByKey() override {
    Leave();
    return true;
  }
  void OnClose() override;

 private:
  void Leave() { LeaveAsync().Forget(); }
  Task<> LeaveAsync();

  std::function<void()> _afterClose;
  // Started in Initialize and kept for LeaveAsync to await; both touch it only when there is an
  // animation controller.
  Task<> _opening;
  // Never reset, so one dialog leaves once.
  bool _isLeaving = false;

  OPTIONAL_ELEMENT(ViewOpenCloseAnimationController, _viewOpenCloseAnimationController);
  ELEMENT(Button, _closeButton);
  ELEMENT(InviteController, _invitePanel);
};

}  // namespace Zorvan
