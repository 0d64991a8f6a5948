#include "app/ui/dialogs/TextInputDialog.h"

#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/MessageText.h"
#include "app/ui/sound/Se.h"
#include "engine/text/Utf8.h"
#include "engine/ui/Theme.h"

namespace Zorvan {

void TextInputDialog::Initialize(const Argument& argument) {
  _maxLength = argument.MaxLength;
  _inputField->SetText(argument.DefaultText);
  _inputField->OnValueChanged.AddListener([this](const std::string&) {
    const std::string text = EnteredText();
    if (text != _inputField->GetText()) _inputField->SetTextWithoutNotify(text);
    UpdateTextLength();
  });
  MessageText::SetTitle(_titleText, argument.Title);
  MessageText::SetMessage(_messageText, argument.Message);

  _okButton->SetLabel(argument.OKButtonText.empty() ? Texts::DecisionText() : argument.OKButtonText);
  _okButton->SetInteractable(argument.OkButtonInteractable);
  _okButton->AddClickWithAnimation([this] { CloseWith({.text = EnteredText(), .selectOK = true}); },
                                   argument.OKButtonSe.empty() ? Se::Ok : argument.OKButtonSe);
  if (argument.OKButtonBgType == OkButtonBgColor::Red) {
    Theme::Style(_okButton.Get(), ButtonStyle::Danger);
  }

  _cancelButton->Owner()->SetActive(argument.DialogType == OK_Cancel);
  _cancelButton->SetLabel(argument.CancelButtonText.empty() ? Texts::CancelText()
                                                            : argument.CancelButtonText);
  _cancelButton->AddClickWithAnimation([this] { CloseWith({}); },
                                       argument.CancelButtonSe.empty() ? Se::Close
                                                                       : argument.CancelButtonSe);
  PlaySe(Se::Popup);
  UpdateTextLength();
}

std::string TextInputDialog::EnteredText() const {
  const std::string& text = _inputField->GetText();
  if (_maxLength < 1) return text;
  return std::string(Utf8::FirstElements(text, static_cast<std::size_t>(_maxLength)));
}

void TextInputDialog::UpdateTextLength() {
  const std::size_t length = Utf8::ElementCount(EnteredText());
  _lengthText->SetText(_maxLength < 1 ? "" : std::to_string(length) + "/" + std::to_string(_maxLength));
}

}  // namespace Zorvan
