/*
 * Asks for a text and answers with it, or with an empty result on Cancel. The extension in _limit
 * holds the maximum and does the counting, so Initialize gets it first, and both the answer and
 * the length label read the text through it. Submitting the field clicks OK, so both end the same
 * way.
 */
#include "app/ui/dialogs/TextInputDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/MessageText.h"
#include "app/ui/fields/InputFieldEmojiCountExt.h"
#include "app/ui/sound/Se.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

using MessageText::Or;

void TextInputDialog::Initialize(const Argument& argument) {
  _limit = _inputField->Owner()->GetOrAdd<InputFieldEmojiCountExt>();
  _limit->MaxLength = argument.MaxLength;
  _inputField->SetTextWithoutNotify(argument.DefaultText);
  _inputField->OnValueChanged.AddListener([this](const std::string&) { UpdateTextLength(); });
  MessageText::SetTitle(_titleText, argument.Title);
  MessageText::SetMessage(_messageText, argument.Message);

  _okButton->SetLabel(Or(argument.OKButtonText, Texts::DecisionText()));
  _okButton->SetInteractable(argument.OkButtonInteractable);
  _okButton->AddClickWithAnimation(
      [this] { CloseWith({.text = _limit->Text(), .selectOK = true}); },
      Or(argument.OKButtonSe, Se::Ok));
  if (argument.OKButtonBgType == OkButtonBgColor::Red) {
    Theme::Style(_okButton.Get(), ButtonStyle::Danger);
  }

  _cancelButton->SetActive(argument.DialogType == OK_Cancel);
  _cancelButton->SetLabel(Or(argument.CancelButtonText, Texts::CancelText()));
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); },
                                       Or(argument.CancelButtonSe, Se::Close));
  PlaySe(Se::Popup);
  // The default text was set without notifying, so the label has to be filled once by hand.
  UpdateTextLength();
  // The only field: one can type at once.
  _inputField->OnSubmit.AddListener([this](const std::string&) { _okButton->Click(); });
  _inputField->Activate();
}

void TextInputDialog::UpdateTextLength() {
  const int max = _limit->MaxLength;
  // Three elements of at most ten read "3/10"; without a limit the label is empty.
  _lengthText->SetText(max < 1 ? ""
                               : std::to_string(_limit->TextLength()) + "/" + std::to_string(max));
}

}  // namespace Zorvan
