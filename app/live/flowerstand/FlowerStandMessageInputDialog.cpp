/*
 * Lets the user type the message and counts its length against a limit. Each change of the field
 * runs the count anew, and the typed text leaves with the result only when the user decides.
 */
#include "app/live/flowerstand/FlowerStandMessageInputDialog.h"

#include "app/live/LiveTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/text/Utf8.h"

namespace Zorvan::UI {

void FlowerStandMessageInputDialog::Initialize(const Argument& argument) {
  _maxLength = argument.maxLength;
  LocalizedText::Show(_titleText, Texts::FlowerStandMessageText);
  LocalizedText::Show(_backButton->Label(), Texts::ReturnText);
  LocalizedText::Show(_decideButton->Label(), Texts::ToTheNextText);
  _inputField->SetLines(LineType::MultiNewline);
  _inputField->OnValueChanged.AddListener([this](const std::string&) { UpdateTextLength(); });
  _inputField->CharacterLimit = argument.maxLength;
  _inputField->SetText(argument.defaultText);
  _decideButton->AddClickWithAnimation(
      [this] { CloseWith({.text = _inputField->GetText(), .selectDecide = true}); }, Se::Ok);
  _backButton->AddClickWithAnimation([this] { CloseWith({.selectBack = true}); }, Se::Close);
  PlaySe(Se::Popup);
  // Counts the default text, whether or not setting it told the listener.
  UpdateTextLength();
  // The only field: one can type at once.
  _inputField->Activate();
}

void FlowerStandMessageInputDialog::UpdateTextLength() {
  // Counted in UTF-16 units like the limit: two kana and one emoji from above U+FFFF make 4.
  const auto length = static_cast<int>(Utf8::Utf16Length(_inputField->GetText()));
  _lengthText->SetText(
      _maxLength > 0 ? Texts::RoomLayoutTitleCharCountLimitText({length, _maxLength}) : "");
}

}  // namespace Zorvan::UI
