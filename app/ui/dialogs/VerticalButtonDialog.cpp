/*
 * Sets up a message with one or two buttons and answers with the one that was clicked.
 */
#include "app/ui/dialogs/VerticalButtonDialog.h"

#include "app/ui/dialogs/MessageText.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

using MessageText::Or;

void VerticalButtonDialog::Initialize(const Argument& argument) {
  MessageText::SetTitle(_titleText, argument.Title);
  MessageText::SetMessage(_messageText, argument.Message);

  MessageText::SetLabel(_button1->Label(), argument.Button1Text);
  _button1->AddClickWithAnimation([this] { CloseWith({EButton::Button1}); },
                                  Or(argument.OKButtonSe, Se::Ok));

  // With OneButton the second button is hidden, so a click can only answer Button1.
  _button2->SetActive(argument.DialogType == TwoButton);
  MessageText::SetLabel(_button2->Label(), argument.Button2Text);
  // Button2 is an answer of its own, although its usual sound is the closing one.
  _button2->AddClickWithAnimation([this] { CloseWith({EButton::Button2}); },
                                  Or(argument.CancelButtonSe, Se::Close));
  PlaySe(Se::Popup);
}

}  // namespace Zorvan
