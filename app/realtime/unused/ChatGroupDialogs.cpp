/*
 * Gives three dialogs their texts, sounds and click handlers. Leaving a group takes two steps: the
 * exit button of the settings opens a confirmation, and the exit button there closes it with a
 * result.
 */
#include "app/realtime/unused/ChatGroupDialogs.h"

#include "app/realtime/RealtimeTexts.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void ChatGroupCreateDialog::Initialize() {
  _titleText->SetText(Texts::ChatGroupCreateTitleText());
  _groupNameInput->SetPlaceholderText(Texts::ChatGroupNameText());
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _createButton->SetLabel(Texts::ChatGroupCreateText());
  _createButton->AddClickSeEvent(Se::Ok);
}

void ChatGroupSettingDialog::Initialize() {
  _titleText->SetText(Texts::ChatGroupSettingTitleText());
  _inviteButton->SetLabel(Texts::InviteButtonText());
  _inviteButton->AddClickSeEvent(Se::Ok);
  _exitButton->SetLabel(Texts::ChatGroupExitText());
  // The click only asks the question; it does not close the settings dialog itself.
  _exitButton->AddClickWithAnimation([] { ChatGroupExitConfirmDialog::Open(); }, Se::Back);
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
}

void ChatGroupExitConfirmDialog::Initialize() {
  _messageText->SetText(Texts::ChatGroupExitQuestionText());
  _closeButton->SetLabel(Texts::CloseText());
  _closeButton->AddClickWithAnimation([this] { Close(); }, Se::Cancel);
  _exitButton->SetLabel(Texts::ChatGroupExitText());
  // This is the one button that sets IsExit; the close button passes no Result.
  _exitButton->AddClickWithAnimation([this] { CloseWith({.IsExit = true}); }, Se::Back);
}

}  // namespace Zorvan
