#include "app/npc/talk/AIConversationController.h"

#include <algorithm>
#include <cmath>
#include <vector>

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/npc/NpcConversationRecords.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/AudioUtilities.h"
#include "app/audio/recording/DynamicRecorder.h"
#include "app/core/util/StringExtensions.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterConversationNpcSystemSerifController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr float SPEAK_ANIM_ALPHA_ADJUSTMENT = 1.2f;
// What is quieter on the whole is silence, and what is no longer was a slip of the finger.
constexpr float SILENCE_CHECK_AMPLITUDE_THRESHOLD = 0.002f;
constexpr double RECORD_FILE_LENGTH_THRESHOLD = 1;

bool IsSilence(const AudioClip& clip) {
  std::vector<float> samples(static_cast<std::size_t>(clip.Frames()) * clip.Channels());
  clip.Read(samples);
  double sum = 0;
  for (const float sample : samples) sum += std::abs(sample);
  return samples.empty() ||
         sum / static_cast<double>(samples.size()) < SILENCE_CHECK_AMPLITUDE_THRESHOLD;
}

}  // namespace

AIConversationController::AIConversationController() = default;
AIConversationController::~AIConversationController() = default;

void AIConversationController::OnCreate() {
  _isRecording.Subscribe(this, [this](bool isRecording) {
    _recordingUIRoot->SetActive(isRecording);
    _normalUIRoot->SetActive(!isRecording);
  });
  _recordEnable.Subscribe(this, [this](bool isEnabled) { _recordButton->SetActive(isEnabled); });
  _questRemain.Subscribe(this, [this](std::int32_t remaining) {
    _questCountText->SetText(StringExtensions::Format("{0:00}", {remaining}));
    if (remaining == 0) _recordEnable.Set(false);
  });
  _recordButton->OnClick.AddListener([this] { OnTapRecordButton(); });
  _endRecordButton->OnClick.AddListener([this] { EndRecordAndSendToServer(); });
  LocalizedText::Show(_restText, Texts::RestText);
  LocalizedText::Show(_counterText, Texts::CounterText);
  LocalizedText::Show(_pleaseSpeakText, Texts::TextEmoteSpeakNowText);
}

void AIConversationController::Setup(std::optional<std::int32_t> remaining,
                                     const MasterConversationNpc& conversationNpc) {
  _conversationNpc = conversationNpc;
  _remainQuestionGroup->SetActive(remaining.has_value());
  _questRemain.Set(remaining.value_or(1));
  LetAsk();
}

void AIConversationController::OnEachFrame() {
  if (!_isRecording.Value() || !_dynamicRecorder) return;
  _recordingLightImg->SetAlpha(
      std::clamp(_dynamicRecorder->Loudness() * SPEAK_ANIM_ALPHA_ADJUSTMENT, 0.f, 1.f));
}

// --- Recording.

void AIConversationController::OnTapRecordButton() {
  if (_isRecording.Value()) return;
  if (!RuntimePermissionUtil::HasUserAuthorizedMicrophone()) {
    RuntimePermissionUtil::OpenMicrophoneAdviceDialog();
    return;
  }
  StartRecordAsync(Restart(_recordCts)).Forget();
}

Task<> AIConversationController::StartRecordAsync(CancelToken token) {
  _recordEnable.Set(false);
  // Who is asked speaks out first.
  co_await WaitUntil([this] { return !IsSpeaking(); }, token);
  _dynamicRecorder =
      std::make_unique<DynamicRecorder>(masterData().Basic->AIConversationRecordDuration());
  _dynamicRecorder->OnRecordingLengthMaxed.Subscribe(this, [this] { EndRecordAndSendToServer(); });
  _dynamicRecorder->RecordingTime.Subscribe(this, [this](float seconds) {
    _recorderTimer->SetNormalizedValue(seconds / _dynamicRecorder->MaximumLengthInSeconds);
  });
  const Task<bool> recording = _dynamicRecorder->StartRecordingAsync(token);
  _isRecording.Set(true);
  co_await WaitUntil([&] { return _dynamicRecorder->IsRecording() || !recording.IsPending(); },
                     token);
  // There is no microphone: the user hears of it at once.
  if (!_dynamicRecorder->IsRecording()) co_return EndRecordAndSendToServer();
  // Nobody hears it: it moves the bars.
  AudioSource& echo = _audioVisualizer->GetInChildren<AudioEmitter>()->Source();
  echo.SetMute(true);
  echo.SetClip(_dynamicRecorder->RecordingClip());
  echo.SetTime(_dynamicRecorder->RecordingTime.Value());
  echo.Play();
}

std::shared_ptr<AudioClip> AIConversationController::EndRecord() {
  _audioVisualizer->GetInChildren<AudioEmitter>(true)->Source().SetClip(nullptr);
  const std::shared_ptr<AudioClip> clip =
      _dynamicRecorder ? _dynamicRecorder->EndRecording() : nullptr;
  _recordCts.Cancel();
  _isRecording.Set(false);
  LetAsk();
  return clip;
}

void AIConversationController::EndRecordAndSendToServer() {
  if (!_isRecording.Value()) return;
  const std::shared_ptr<AudioClip> clip = EndRecord();
  if (!clip) return HandleError(Texts::AnErrorHasOccurredPleaseTryAgainText(), false);
  if (clip->Seconds() <= RECORD_FILE_LENGTH_THRESHOLD || IsSilence(*clip)) {
    return onReceivedQuestion("");
  }
  _recordEnable.Set(false);
  SendQuestionAsync(AudioUtilities::GetWavData(clip), Restart(_sendQuestionCts)).Forget();
}

// --- The question.

Task<> AIConversationController::SendQuestionAsync(std::string wav, CancelToken token) {
  // Also when the request has failed and the user knows of it.
  const AtEnd letAskAgain([this, token] {
    if (!token.IsCanceled() && !IsDestroyed() && !IsSpeaking()) LetAsk();
  });
  const std::string question = co_await SpeechToTextAsync(std::move(wav), token);
  token.ThrowIfCanceled();
  onReceivedQuestion(question);
  if (!question.empty()) co_await SendTextToAskAsync(question, token);
}

Task<std::string> AIConversationController::SpeechToTextAsync(std::string wav, CancelToken token) {
  using enum NpcConversationSpeechToTextResponseCode;
  const auto response = co_await networkClient().NpcConversationSpeechToTextAsync(
      _conversationNpc.Id, std::move(wav), token);
  if (response.ResponseCode == SUCCESS) co_return response.Text.Str();
  const bool isBusy = response.ResponseCode == OPENAI_API_TIMEOUT;
  HandleError(isBusy ? Texts::AIChatTimedOutText() : "", isBusy);
  co_return "";
}

Task<> AIConversationController::SendTextToAskAsync(std::string question, CancelToken token) {
  using enum NpcConversationAskResponseCode;
  const auto response =
      co_await networkClient().NpcConversationAskAsync(_conversationNpc.Id, question, token);
  if (response.ResponseCode == OPENAI_API_TIMEOUT) {
    co_return HandleError(Texts::AIChatTimedOutText(), true);
  }
  if (response.ResponseCode == OPENAI_POLICY_VIORATION) {
    co_return HandleError(Texts::ContainsInappropriateLanguageICanotAskQuestionsText(), false);
  }
  if (response.ResponseCode != SUCCESS) co_return HandleError("", false);

  _remainQuestionGroup->SetActive(response.Remain.has_value());
  if (response.Remain) _questRemain.Set(*response.Remain);
  const auto voice = co_await AudioUtilities::DownloadOggFileAndConvertToAudioClipAsync(
      response.AnswerAudioUrl, token);
  token.ThrowIfCanceled();
  SpeakAsync(voice).Forget();
  onReceivedAnswer(question, response);
}

void AIConversationController::HandleError(const std::string& message, bool closePanel) {
  onError(message, closePanel);
  LetAsk();
}

// --- The voice.

Task<> AIConversationController::SpeakAsync(std::shared_ptr<AudioClip> clip) {
  CancelAISpeak();
  if (clip) {
    _recordEnable.Set(false);
    co_await _speaker->PlayAsync(clip, _speakingCts.Token());
  }
  LetAsk();
}

Task<> AIConversationController::SpeakRandomSerifAsync(
    const MasterConversationNpcSystemSerif& npcSystemSerif, CancelToken token) {
  CancelAISpeak();
  const CancelSource speaking = CancelSource::Linked({_speakingCts.Token(), token});
  const std::string voice =
      MasterConversationNpcSystemSerifExtensions::LocalizedVoiceAssetId(npcSystemSerif);
  const auto clip = co_await assets().LoadAssetAsync<AudioClip>(voice, speaking.Token());
  // The clip lives for as long as it plays.
  assets().ReleaseAsset(voice);
  if (clip) co_await _speaker->PlayAsync(clip, speaking.Token());
}

void AIConversationController::CancelAISpeak() {
  Restart(_speakingCts);
  if (_speaker.Get()) _speaker->Stop();
}

// Also a recording that still waits for the voice to end: nobody must be recorded unseen.
void AIConversationController::StopAll() {
  _recordCts.Cancel();
  _sendQuestionCts.Cancel();
  _dynamicRecorder.reset();
  if (!IsDestroyed()) _isRecording.Set(false);
  CancelAISpeak();
}

}  // namespace Zorvan
