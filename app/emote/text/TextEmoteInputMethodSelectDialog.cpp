/*
 * Lets the user pick voice or typing for a new phrase and closes with the pick as its result.
 * Voice passes a check of the microphone permission first.
 */
#include "app/emote/text/TextEmoteInputMethodSelectDialog.h"

#include "app/emote/EmoteTexts.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/ui/sound/Se.h"

namespace Zorvan {

void TextEmoteInputMethodSelectDialog::Initialize(const Argument& argument) {
  LocalizedText::Show(_titleText, Texts::CreationMethodSelectionText);
  LocalizedText::Show(_cautionText, Texts::TextEmoteCreateChoiceText);
  LocalizedText::Show(_voiceText, Texts::TextEmoteByVoiceText);
  LocalizedText::Show(_typeText, Texts::TextEmoteByTypingText);
  LocalizedText::Show(_cancelButton->Label(), Texts::CancelText);

  _voiceButton->AddClickWithAnimation({this, &TextEmoteInputMethodSelectDialog::ChooseVoice},
                                      Se::Ok);
  _textButton->AddClickWithAnimation([this] { CloseWith({ResultType::Text}); }, Se::Ok);
  _cancelButton->AddClickWithAnimation([this] { Close(); }, Se::Close);
  // The caution is shown exactly when the voice button is disabled.
  _cautionText->SetActive(!argument.enableVoiceButton);
  _voiceButton->SetInteractable(argument.enableVoiceButton);
  PlaySe(Se::Popup);
}

void TextEmoteInputMethodSelectDialog::ChooseVoice() {
  if (RuntimePermissionUtil::HasUserAuthorizedMicrophone()) return CloseWith({ResultType::Voice});
  // The dialog closes with its own result before the advice on the microphone opens. The phrase
  // panel hides itself on UIClose, so it does not stay open behind that advice.
  CloseWith({ResultType::UIClose});
  RuntimePermissionUtil::OpenMicrophoneAdviceDialog();
}

}  // namespace Zorvan
