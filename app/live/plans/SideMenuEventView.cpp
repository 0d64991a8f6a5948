#include "app/live/plans/SideMenuEventView.h"

#include "app/core/MainSystem.h"
#include "app/text/LocalizedText.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AtEnd.h"

namespace Zorvan {

Task<> SideMenuEventView::InitAsync(const Params& params, CancelToken) {
  _isCreate = params.EventId.empty();
  LocalizedText::Show(_titleText, _isCreate ? Texts::EventCreateText : Texts::EventEditText);
  _sideMenuEventController->CloseSubject.Subscribe(this, [this] { Leave(); });
  _sideMenuEventController->Initialize(params.EventId);
  co_return;
}

Task<> SideMenuEventView::BackButtonActionAsync() {
  if (!_sideMenuEventController->IsCreateComplete()) {
    if (dialogManager().IsOpenDialog() || !co_await AskToDiscardAsync()) co_return;
  }
  co_await UIViewBase::BackButtonActionAsync();
}

// Pressing the back key once more answers it as well.
Task<bool> SideMenuEventView::AskToDiscardAsync() {
  const CancelToken token = LifeToken();
  const MainSystem::BackAction leave{this, &SideMenuEventView::Leave};
  MainSystem::Instance()->AddBackKeyCover(leave);
  const AtEnd answered([leave] {
    if (MainSystem::Instance()) MainSystem::Instance()->RemoveBackKeyCover(leave.Hash());
  });
  const auto answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = _isCreate ? Texts::EventCreateStopText() : Texts::EventEditStopText(),
       .Message = Texts::EventDiscardQuestionText(),
       .OKButtonText = Texts::DiscardText(),
       .CancelButtonText = Texts::CancelText()},
      token);
  token.ThrowIfCanceled();
  co_return answer.SelectOK;
}

}  // namespace Zorvan
