/*
 * Runs the back action of a feature screen. OnCreate routes the button through
 * EnterBackButtonAction to BackButtonActionAsync and, where there is a panel, holds back actions
 * off until its opening animation ends. The action then closes the panel, the view and the dialog
 * found at its start, in that order.
 */
#include "app/ui/views/UIViewBase.h"

#include "app/core/MainSystem.h"
#include "app/ui/dialogs/DialogBase.h"
#include "app/ui/dialogs/DialogManager.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void UIViewBase::OnCreate() {
  EnterBackButtonAction.AddListener([this] { BackButtonActionAsync().Forget(); });
  _backButton->AddClickWithAnimation([this] { EnterBackButtonAction.Invoke(); });
  if (!_panel) {
    // Without a panel no animation end would lift the standby, so it is lifted here.
    backButtonStandbyEnter = false;
    return;
  }
  _panel->BackButton = _backButton.Get();
  // It shows that it does nothing yet.
  _backButton->SetInteractable(false);
  // Set before the animation starts, so that its end can't be missed.
  _panel->AnimationEndCallBack = [this] {
    backButtonStandbyEnter = false;
    _backButton->SetInteractable(true);
  };
  _panel->OpenAnimationAsync().Forget();
}

void UIViewBase::DisplayBackButton(bool display) {
  _backButton->SetActive(display);
}

Task<> UIViewBase::BackButtonActionAsync() {
  // The first flag covers the opening, the second a repeated press during the waits below.
  if (backButtonStandbyEnter || _isBackButtonEnter) co_return;
  _isBackButtonEnter = true;
  _backButton->SetInteractable(false);
  const Ref<MainSystem> mainSystem = MainSystem::Instance();
  // One that comes while the screen goes is news, which nobody would have read.
  const Ref<DialogBase> dialog = dialogManager().Find<DialogBase>();
  // The failure is held back so that the button and panel are restored before the caller gets it.
  std::exception_ptr failure;
  try {
    if (_panel && mainSystem->IsNowOpenCloseAnimation) {
      co_await WaitUntil([mainSystem] { return !mainSystem->IsNowOpenCloseAnimation; },
                         LifeToken());
    }
    if (_panel) co_await _panel->CloseAnimationAsync();
    // Standby may have come on again during the waits; the view then stays and its panel is shown
    // again below.
    if (!backButtonStandbyEnter) {
      co_await CloseWhenFreeAsync();
      if (dialog && dialog->DialogType() != EDialogType::Question) dialog->Close();
    }
  } catch (...) {
    failure = std::current_exception();
  }
  // After the waits the view may be gone, and then there is nothing to restore.
  if (!IsDestroyed()) {
    // It was not closed after all.
    _isBackButtonEnter = false;
    _backButton->SetInteractable(true);
    if (_panel) _panel->ShowAgain();
  }
  if (failure) std::rethrow_exception(failure);
}

}  // namespace Zorvan
