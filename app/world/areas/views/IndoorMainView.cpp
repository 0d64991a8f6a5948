/*
 * Runs the way out of an indoor room. The exit button starts hidden and moves to the global UI
 * once an exit action is given; a click and AskToLeave then lead to the same question, and a yes
 * runs the action. Apart from that, a static helper waits for a custom room's new layout and tells
 * the user of it.
 */
#include "app/world/areas/views/IndoorMainView.h"

#include "app/core/input/PlayerHold.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "app/ui/global/GlobalUIManager.h"
#include "app/ui/sound/Se.h"
#include "app/world/WorldTexts.h"
#include "app/world/areas/CustomRooms.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/ui/GridLayoutGroup.h"

namespace Zorvan {

void IndoorMainView::OnCreate() {
  LocalizedText::Show(_exitText, Texts::ExitText);
  _exitButton->SetActive(false);
  _exitButton->AddClickWithAnimation([this] { OpenExitConfirmAsync().Forget(); }, Se::Ok);
}

void IndoorMainView::SetExitButtonEnable(ExitAction onExit) {
  _onExit = std::move(onExit);
  _exitButton->Owner()->SetParent(GlobalUIManager::Current().LeftShareButtonsGridLayout()->Owner(),
                                  false);
  _exitButton->SetActive(true);
}

void IndoorMainView::AskToLeave() {
  // A disabled button means that a question is already open, so reaching the door again opens no
  // second dialog.
  if (_exitButton && _exitButton->IsEnabled()) OpenExitConfirmAsync().Forget();
}

Task<> IndoorMainView::OpenExitConfirmAsync() {
  _exitButton->SetEnabled(false);
  // Covers a no, a cancelled dialog and a failed action alike. The button is tested again because
  // the view may have destroyed it in the meantime.
  const AtEnd over([this] {
    if (_exitButton) _exitButton->SetEnabled(true);
  });
  const OkCancelDialog::Result answer = co_await OkCancelDialog::OpenAsync(
      {.DialogType = OkCancelDialog::OK_Cancel,
       .Title = Texts::StreamRoomExitTitleText(),
       .Message = Texts::StreamRoomExitText(),
       .OKButtonText = Texts::ExitText(),
       .CancelButtonText = Texts::CancelText()},
      LifeToken());
  if (!answer.SelectOK) co_return;
  // The action does not get LifeToken, unlike the dialog and the wait below, since leaving can end
  // this very view.
  co_await WithoutCancel(_onExit());
  // The way out may be called off, such as by a no to its download.
  co_await WaitUntil([] { return !PlayerHold::IsAny(); }, LifeToken());
}

Task<IndoorMainView::RoomDetail> IndoorMainView::WaitForCustomRoomUpdateAsync(RoomDetail detail,
                                                                              CancelToken token) {
  const RoomDetail updated = co_await CustomRooms::WaitForUpdateAsync(detail, token);
  // The answer is not looked at: once the dialog closes, the caller gets the new layout.
  co_await OkCancelDialog::OpenAsync(
      {.Title = Texts::LayoutUpdateTitleText(),
       .Message = Texts::LayoutUpdateText(),
       .OKButtonText = Texts::UpdateText()},
      token);
  co_return updated;
}

Task<> IndoorMainView::OnFocusChangedAsync(bool isFocus, CancelToken token, ViewClass covering) {
  // Without an exit action the button stays hidden, even when the view regains focus.
  if (_onExit && _exitButton) _exitButton->SetActive(isFocus);
  return SceneViewBase::OnFocusChangedAsync(isFocus, token, covering);
}

// The button lies in the global UI, which outlives the view.
void IndoorMainView::Format() {
  if (_exitButton) Destroy(_exitButton->Owner());
}

void IndoorMainView::OnDestroyed() {
  Format();
  SceneViewBase::OnDestroyed();
}

}  // namespace Zorvan
