/*
 * Fills the dialog with one gift: who gave it, when, how much, and the message. All of it comes
 * from the argument, so no income record is looked up again.
 */
#include "app/live/income/SuperChatDetailDialog.h"

#include "app/live/LiveTexts.h"
#include "app/text/DateTimeExtensions.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/pictures/PictureSlot.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void SuperChatDetailDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_closeButton->Label(), Texts::CloseText);
  _closeButton->AddClickSeEvent(Se::Close);
  _closeButton->OnClick.AddListener([this] { Close(); });
  // Name and message come from the giver, so they go in as plain text.
  _userName->SetPlainText(argument.UserName);
  _date->SetText(DateTimeExtensions::ToLocalizedDateOnly(argument.DateTime));
  _incomeValue->SetText(Texts::YenSignText() + std::to_string(argument.Value));
  _messageText->SetPlainText(argument.Message);
  PictureSlot::Show(_userIcon, PictureSource::UserIcon(argument.IconPath));
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
