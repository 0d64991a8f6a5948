/*
 * Shows the event form as a view and guards the way out of it. The controller does the work and
 * reports through CloseSubject when it is done, which leaves at once. The back button takes the
 * longer way and asks first, unless a new event has been created.
 */
#include "app/live/plans/SideMenuEventView.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/DerivedDialog.h"
#include "app/ui/dialogs/DialogManager.h"
#include "app/ui/dialogs/OkCancelDialog.h"

namespace Zorvan {

namespace {

// Pressing the back key once more answers it as well.
class DiscardQuestion : public DerivedDialog<DiscardQuestion, OkCancelDialog> {
 public:
  static DialogOptions DefaultOptions() { return {.Template = "OkCancelDialog"}; }

 protected:
  // Answers like the OK button, so a second press of the back key discards the plan.
  bool GoBackByKey() override {
    CloseWith({.SelectOK = true});
    return true;
  }
};

}  // namespace

Task<> SideMenuEventView::InitAsync(const Params& params, CancelToken) {
  _isCreate = params.EventId.empty();
  LocalizedText::Show(_titleText, _isCreate ? Texts::EventCreateText : Texts::EventEditText);
  // Subscribed before the wait below, so that a close during the initialization isn't missed.
  _sideMenuEventController->CloseSubject.Subscribe(this, [this] { Leave(); });
  co_await _sideMenuEventController->InitializeAsync(params.EventId);
}

Task<> SideMenuEventView::BackButtonActionAsync() {
  if (!_sideMenuEventController->IsCreateComplete()) {
    // With a dialog open the back action does nothing, so questions can't pile up.
    if (dialogManager().IsOpenDialog() || !co_await AskToDiscardAsync()) co_return;
  }
  co_await UIViewBase::BackButtonActionAsync();
}

Task<bool> SideMenuEventView::AskToDiscardAsync() {
  // Taken before the wait, so that the check afterwards needs nothing from the view, which may be
  // gone by then.
  const CancelToken token = LifeToken();
  const auto answer = co_await DiscardQuestion::OpenAsync(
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
