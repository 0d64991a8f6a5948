/*
 * Leads a question from the record button to the voice of the answer: RecordAsync takes the clip,
 * SendQuestionAsync has it turned into text and asked, and SpeakAsync plays a voice. Each of these
 * stages has its own cancel source, so a new start replaces the running one, and StopAll ends them
 * together. The record button follows the questions left and the asking flag, which must be
 * cleared before LetAsk or the button stays hidden.
 */
#include "app/npc/talk/SpokenQuestionController.h"

#include <algorithm>

#include "app/audio/AudioUtilities.h"
#include "app/core/util/StringExtensions.h"
#include "app/npc/people/TalkKey.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"

namespace Zorvan {

void SpokenQuestionController::OnCreate() {
  _isRecording.Subscribe(this, [this](bool isRecording) {
    _recordingUIRoot->SetActive(isRecording);
    _normalUIRoot->SetActive(!isRecording);
  });
  _recordEnable.Subscribe(this, [this](bool isEnabled) { _recordButton->SetActive(isEnabled); });
  _questRemain.Subscribe(this, [this](std::int32_t remaining) {
    _questCountText->SetText(StringExtensions::Format("{0:00}", {remaining}));
    // Only zero acts at once; a higher count brings the button back at the next LetAsk.
    if (remaining == 0) ForbidToAsk();
  });
  _recordButton->OnClick.AddListener([this] { OnTapRecordButton(); });
  _endRecordButton->OnClick.AddListener([this] { OnEndRecord(); });
  LocalizedText::Show(_restText, Texts::RestText);
  LocalizedText::Show(_counterText, Texts::CounterText);
  LocalizedText::Show(_pleaseSpeakText, Texts::TextEmoteSpeakNowText);
}

void SpokenQuestionController::StopAll() {
  _sendQuestionCts.Cancel();
  _isAsking = false;
  StopRecording();
  CutOffVoice();
}

void SpokenQuestionController::StopRecording() {
  _recordCts.Cancel();
  _take.Drop();
  // StopAll also runs from OnDestroyed, when the listeners must no longer switch parts of the
  // screen.
  if (!IsDestroyed()) _isRecording.Set(false);
}

// --- Recording.

void SpokenQuestionController::OnTapRecordButton() {
  if (_isRecording.Value()) return OnEndRecord();
  if (!RuntimePermissionUtil::HasUserAuthorizedMicrophone()) {
    RuntimePermissionUtil::OpenMicrophoneAdviceDialog();
    return;
  }
  RecordAsync(Restart(_recordCts)).Forget();
}

Task<> SpokenQuestionController::RecordAsync(CancelToken token) {
  co_await SpeakOutAsync(token);
  token.ThrowIfCanceled();
  const auto take = _take.RecordAsync(static_cast<float>(LongestSeconds()), token);
  _isRecording.Set(true);
  TalkKey::GoesOn();
  const std::shared_ptr<AudioClip> said = co_await take;
  _isRecording.Set(false);
  LetAsk();
  if (!said) co_return HandleError(NothingRecordedText());
  // A missing clip is an error, but one that IsQuestion refuses is told as an empty question, and
  // no request is sent.
  if (!IsQuestion(*said)) co_return TellQuestion("");
  SendQuestionAsync(AudioUtilities::GetWavData(said), Restart(_sendQuestionCts)).Forget();
}

void SpokenQuestionController::FollowVoiceAndKey() {
  // Whoever presses the key once too often has said nothing yet.
  if (!_isRecording.Value()) {
    TalkKey::Press(*_recordButton);
  } else if (!TalkKey::IsResting()) {
    TalkKey::Press(*_endRecordButton);
  }
  // A loudness of 0.5 gives an alpha of 0.6; 0.9 would give 1.08 and is held at 1.
  constexpr float SPEAK_ANIM_ALPHA_ADJUSTMENT = 1.2f;
  if (!_take.Recorder()) return;
  _recordingLightImg->SetAlpha(
      std::clamp(_take.Recorder()->Loudness() * SPEAK_ANIM_ALPHA_ADJUSTMENT, 0.f, 1.f));
}

// --- The question.

Task<> SpokenQuestionController::SendQuestionAsync(std::string wav, CancelToken token) {
  _isAsking = true;
  ForbidToAsk();
  const AtEnd letAskAgain([this, token] {
    // Steps in when a request throws or SpeechToTextAsync gives none. After a cancel it stays out,
    // since a newer question may own the flag by then.
    if (token.IsCanceled() || IsDestroyed() || !_isAsking) return;
    Answered();
    OnBrokenOff();
  });
  const std::optional<std::string> question = co_await SpeechToTextAsync(std::move(wav), token);
  token.ThrowIfCanceled();
  if (!question) co_return;
  TellQuestion(*question);
  if (!question->empty()) co_return co_await AskAsync(*question, token);
  Answered();
  LetAsk();
}

void SpokenQuestionController::HandleError(const std::string& message) {
  Answered();
  TellError(message);
  LetAsk();
}

// --- The voice.

Task<> SpokenQuestionController::SpeakAsync(std::shared_ptr<AudioClip> clip) {
  const CancelToken voice = CutOffVoice();
  if (clip) {
    ForbidToAsk();
    co_await Speaker()->PlayAsync(std::move(clip), voice);
  }
  LetAsk();
}

CancelToken SpokenQuestionController::CutOffVoice() {
  // The old voice is cancelled before the speaker stops, so that its SpeakAsync does not go on to
  // LetAsk as if the clip had ended.
  const CancelToken next = Restart(_speakingCts);
  if (Speaker()) Speaker()->Stop();
  return next;
}

}  // namespace Zorvan
