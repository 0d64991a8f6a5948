/*
 * Lets the user type a title and closes with it, along with whether it was accepted. Each change
 * of the text updates the counter and the accept button, and submitting the field goes through
 * that same button.
 */
#include "app/room/editor/dialogs/SaveRoomLayoutDialog.h"

#include "app/room/RoomTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "engine/text/Utf8.h"

namespace Zorvan {

namespace {

// Both the limit of the input field and the figure shown beside the count.
constexpr int MaxLayoutNameCharCount = 10;

}  // namespace

void SaveRoomLayoutDialog::Initialize(const Argument& argument) {
  PlaySe(Se::Popup);
  LocalizedText::Show(_titleText, Texts::SaveLayoutText);
  LocalizedText::Show(_messageText, Texts::SaveRoomLayoutDialogMessageText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);
  LocalizedText::Show(_decideButton->Label(), Texts::SaveDoText);
  _inputFieldFileName->SetPlaceholderText(Texts::TitleInputPlaceholderText());
  _inputFieldFileName->CharacterLimit = MaxLayoutNameCharCount;
  _inputFieldFileName->SetText(argument.LayoutName);
  _inputFieldFileName->OnValueChanged.AddListener([this](const std::string&) { ShowLength(); });
  // The listener was added after the text was set, so the first count is made by hand.
  ShowLength();
  _decideButton->AddClickWithAnimation(
      [this] {
        CloseWith({true, _inputFieldFileName->GetText()});
      },
      Se::Ok);
  _cancelButton->AddClickWithAnimation(
      [this] {
        CloseWith({false, _inputFieldFileName->GetText()});
      },
      Se::Cancel);
  // The only field: one can type at once.
  _inputFieldFileName->OnSubmit.AddListener([this](const std::string&) { _decideButton->Click(); });
  _inputFieldFileName->Activate();
}

void SaveRoomLayoutDialog::ShowLength() {
  // Counts UTF-16 units, not bytes or visible characters: two letters and an emoji outside the
  // basic plane make 4. A title of length 0 cannot be accepted.
  const int length = static_cast<int>(Utf8::Utf16Length(_inputFieldFileName->GetText()));
  _decideButton->SetInteractable(length > 0);
  _charCountText->SetText(
      Texts::RoomLayoutTitleCharCountLimitText({length, MaxLayoutNameCharCount}));
}

}  // namespace Zorvan
