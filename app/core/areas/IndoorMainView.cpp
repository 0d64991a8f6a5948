/*
 * Keeps the exit button hidden until a scene supplies an exit action, so a click can't reach an
 * empty one, and asks the user before running it.
 */
#include "app/core/areas/IndoorMainView.h"

#include "app/text/LocalizeUtil.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/sound/Se.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void IndoorMainView::OnCreate() {
  _exitButton->SetActive(false);
  _exitButton->AddClickWithAnimation([this] { OpenExitConfirmAsync().Forget(); }, Se::Ok);
}

void IndoorMainView::SetExitButtonEnable(ExitAction onExit) {
  _onExit = std::move(onExit);
  _exitButton->SetActive(true);
}

Task<> IndoorMainView::OpenExitConfirmAsync() {
  // Disabled before the dialog opens, so that a second click can't open a second question.
  _exitButton->SetEnabled(false);
  const OkCancelDialog::Result answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel, .Title = LocalizeUtil::GetTextByMasterData("STREAM_ROOM_EXIT_TITLE", ""),
       .Message = LocalizeUtil::GetTextByMasterData("STREAM_ROOM_EXIT_TEXT", ""),
       .OKButtonText = Texts::ExitText(),
       .CancelButtonText = Texts::CancelText()});
  // The action runs only after OK. If the user declines or the action is cancelled, the button
  // works again; after a completed exit it stays disabled.
  const bool isLeaving = answer.SelectOK && co_await WithoutCancel(_onExit());
  if (!isLeaving) _exitButton->SetEnabled(true);
}

}  // namespace Zorvan
