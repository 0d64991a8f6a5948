/*
 * Obtains a new phrase by voice or by typing and passes it to saving. A spoken phrase goes through
 * countdown, take and transcription; a typed one comes from a dialog. Both meet in
 * TextEmoteSaveOrOverwriteAsync, which saves it, or hands over to the panel's overwrite mode if
 * the list is full. The steps report true when the user wants another try, and that drives both
 * loops. Both ways take their token from _cts, which OnHidden cancels.
 */
#include "app/emote/text/TextEmoteRecordingPanel.h"

#include "app/api/facade/NetworkClientContent.h"
#include "app/api/ops/textemote/Text2EmoteRecords.h"
#include "app/audio/AudioUtilities.h"
#include "app/emote/EmoteTexts.h"
#include "app/emote/text/TextEmoteDialogUtil.h"
#include "app/emote/text/TextEmotePanel.h"
#include "app/emote/text/TextEmoteUIFlow.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/sound/Se.h"
#include "app/user/TextEmoteUtil.h"
#include "engine/core/App.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

void TextEmoteRecordingPanel::SetPanel(TextEmotePanel* panel) {
  _textEmotePanel = panel;
}

void TextEmoteRecordingPanel::OnCreate() {
  _recordBackButton->AddClickSeEvent(Se::Back);
  _recordBackButton->OnClick.AddListener([this] { onClickBack(); });
  _startButton->AddClickSeEvent(Se::Ok);
  _startButton->OnClick.AddListener([this] { StartRecordingAsync().Forget(); });
  _recordingGauge->SetFill({.Way = ImageFill::Direction::Radial, .Amount = 0});
  _take.Passed.Subscribe(this, [this](float part) { _recordingGauge->SetFillAmount(part); });
  LocalizedText::Show(_recordBackButton->Label(), Texts::ReturnText);
  LocalizedText::Show(_startButton->Label(), Texts::StartText);
  LocalizedText::Show(_pleaseSpeakText, Texts::TextEmoteSpeakNowText);
  LocalizedText::Show(_inTranscribeText, Texts::TextEmoteTranscribingText);
}

void TextEmoteRecordingPanel::Setup() {
  // Lifts the shield that a take may have left on, so the start page can be closed.
  _textEmotePanel->SetShieldOn(false);
  _startContainer->SetActive(true);
  _recordingContainer->SetActive(false);
  _recordGuideText->SetText(std::to_string(TextEmoteUtil::textEmoteMaxWordCount()) +
                            Texts::RecordingCharacterLimitText() + "\n" +
                            Texts::PressTheStartButtonAndTalkText());
}

void TextEmoteRecordingPanel::OnHidden() {
  _cts.Cancel();
  _take.Drop();
}

// --- Speaking.

Task<> TextEmoteRecordingPanel::StartRecordingAsync() {
  const CancelToken token = Restart(_cts);
  // However it ends, the user is not left behind the shield.
  const AtEnd leave([this, token] {
    // A canceled run leaves the panel alone, as hiding it has already taken over.
    if (token.IsCanceled() || App::Current().IsQuitting()) return;
    // If the list was full, SetMode has already made this page inactive. Without the check, the
    // return to play mode would undo overwrite mode.
    if (Owner()->IsActiveSelf()) _textEmotePanel->ToMainPanel();
  });
  _startContainer->SetActive(false);
  _recordingContainer->SetActive(true);
  _textEmotePanel->SetShieldOn(true);
  std::shared_ptr<AudioClip> said;
  // One round is a countdown of 3, 2, 1, a take and its transcription. It repeats while there is a
  // clip and the user asks to try again.
  do {
    _take.Passed.Set(0);
    ShowSign(_countdownText->Owner());
    for (int count = 3; count > 0; --count) {
      _countdownText->SetText(std::to_string(count));
      co_await Delay(1, token);
    }
    ShowSign(_pleaseSpeakObj);
    said = co_await StartRecordAsync(token);
    ShowSign(_inTranscribeObj);
  } while (said && co_await TranscribeAndSaveAsync(said, token));
}

void TextEmoteRecordingPanel::ShowSign(SceneObject* sign) {
  for (SceneObject* one : {_countdownText->Owner(), _pleaseSpeakObj.Get(), _inTranscribeObj.Get()})
    one->SetActive(one == sign);
}

// As long as the master data says at this moment.
Task<std::shared_ptr<AudioClip>> TextEmoteRecordingPanel::StartRecordAsync(CancelToken token) {
  return _take.RecordAsync(TextEmoteUtil::textEmoteRecordingTime(), token);
}

Task<bool> TextEmoteRecordingPanel::TranscribeAndSaveAsync(std::shared_ptr<AudioClip> said,
                                                           CancelToken token) {
  const auto response = co_await NetworkClientContent::Current().RequestText2EmoteTranscribe(
      {.Data = AudioUtilities::GetWavData(said)}, token);
  // This code is put to the user as a failed recording, where OK starts a new round. Any other
  // code but _0 ends the run without a dialog from here.
  if (response.ResponseCode == Text2EmoteResponseCode::_900302) {
    co_return (co_await TextEmoteDialogUtil::OpenTextEmoteRecordErrorAsync()).SelectOK;
  }
  if (response.ResponseCode != Text2EmoteResponseCode::_0) co_return false;
  const std::string text = Text2EmoteTranscribeResponseExtensions::TextEmoteText(response);
  // A successful answer can still hold no text; saving is not attempted then.
  if (text.empty()) co_return (co_await TextEmoteDialogUtil::OpenTextEmoteNotHeardAsync()).SelectOK;
  co_return co_await TextEmoteSaveOrOverwriteAsync(text);
}

// --- Typing.

Task<> TextEmoteRecordingPanel::AddTextEmoteByTextInputAsync(std::string defaultText) {
  // A change of scene closes the dialogs too, and the panel in the same frame.
  const CancelToken token = Restart(_cts);
  while (true) {
    const auto input = co_await TextEmoteDialogUtil::OpenTextEmoteTextInputDialogAsync(defaultText);
    // Ends here once the phrase is saved, given up or waiting in overwrite mode. If the user
    // enters "hello" and then asks to start over, the loop goes on and the next dialog opens with
    // "hello" in it.
    if (input.selectOK && !co_await TextEmoteSaveOrOverwriteAsync(input.text)) co_return;
    co_await NextFrame(token);
    if (!input.selectOK) break;
    defaultText = input.text;
  }
  // Reached when the input was not confirmed: the user chooses between voice and typing again.
  co_await _textEmotePanel->OpenTextEmoteInputMethodSelectAsync();
}

// --- Saving.

Task<bool> TextEmoteRecordingPanel::TextEmoteSaveOrOverwriteAsync(std::string textEmoteText) {
  // Stored before the mode changes, because the overwrite tap and the back button both read it
  // from here.
  toSaveText = textEmoteText;
  if (!_textEmotePanel->IsFull()) co_return co_await TextEmoteSaveFlowAsync(textEmoteText);
  _textEmotePanel->SetMode(TextEmotePanel::Mode::Overwrite);
  // Not a retry: the phrase now waits for the user to pick the one it replaces.
  co_return false;
}

Task<bool> TextEmoteRecordingPanel::TextEmoteSaveFlowAsync(std::string textEmoteText) {
  const auto outcome = co_await TextEmoteUIFlow::TextEmoteSave(textEmoteText);
  // Without a response the list and the page stay as they are, and only the retry flag decides
  // what follows.
  if (outcome.response) onFinishRecording(*outcome.response);
  co_return outcome.isRequiredRetry;
}

}  // namespace Zorvan
