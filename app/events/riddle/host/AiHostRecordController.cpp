#include "app/events/riddle/host/AiHostRecordController.h"

#include <algorithm>
#include <stdexcept>

#include "app/api/facade/NetworkClient.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/audio/AudioUtilities.h"
#include "app/audio/recording/DynamicRecorder.h"
#include "app/core/util/StringExtensions.h"
#include "app/events/riddle/host/AIFlashAnswerCollection.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/text/LocalizedText.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/AtEnd.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr float SPEAK_ANIM_ALPHA_ADJUSTMENT = 1.2f;

// None when it can't be played: the answer counts all the same.
std::shared_ptr<AudioClip> VoiceOf(const RiddleRoomAskResponse& response) {
  try {
    return AudioUtilities::FromBase64Ogg(response.AudioUrl.Str());
  } catch (const std::runtime_error&) {
    return nullptr;
  }
}

}  // namespace

AiHostRecordController::AiHostRecordController() = default;
AiHostRecordController::~AiHostRecordController() = default;

void AiHostRecordController::OnCreate() {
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
  _endRecordButton->OnClick.AddListener([this] { OnEndRecord(); });
  LocalizedText::Show(_restText, Texts::RestText);
  LocalizedText::Show(_counterText, Texts::CounterText);
  LocalizedText::Show(_pleaseSpeakText, Texts::TextEmoteSpeakNowText);
}

Task<> AiHostRecordController::InitDataAsync(
    std::int32_t remaining, MasterRiddleRoomEvent riddleRoomEvent,
    std::shared_ptr<AIFlashAnswerCollection> beginFlashAnswerCollection, CancelToken token) {
  _riddleRoomEvent = std::move(riddleRoomEvent);
  _beginFlashAnswerCollection = std::move(beginFlashAnswerCollection);
  _questRemain.Set(remaining);
  co_await _aiHostSpeaker->InitAsync(token);
  if (!_beginFlashAnswerCollection) co_return;
  co_await _beginFlashAnswerVoices.PreloadAsync(*_beginFlashAnswerCollection, token);
}

void AiHostRecordController::OnGroupUpdate() {
  if (!_isRecording.Value()) return;
  _recordingLightImg->SetAlpha(
      std::clamp(_dynamicRecorder->Loudness() * SPEAK_ANIM_ALPHA_ADJUSTMENT, 0.f, 1.f));
}

// --- Recording.

void AiHostRecordController::OnTapRecordButton() {
  if (_isRecording.Value()) return OnEndRecord();
  if (!RuntimePermissionUtil::HasUserAuthorizedMicrophone()) {
    RuntimePermissionUtil::OpenMicrophoneAdviceDialog();
    return;
  }
  StartRecordAsync(Restart(_recordCts)).Forget();
}

Task<> AiHostRecordController::StartRecordAsync(CancelToken token) {
  CancelAiHostSpeak();
  if (_beginFlashAnswerCollection) {
    const AIFlashAnswerData line =
        AIFlashAnswerCollectionExtension::GetRandom(*_beginFlashAnswerCollection);
    const auto voice = _beginFlashAnswerVoices.Find(line.VoiceAsset);
    if (voice) co_await SpeakAsync(voice);
  }
  token.ThrowIfCanceled();
  _dynamicRecorder =
      std::make_unique<DynamicRecorder>(masterData().Basic->RiddleRoomRecordDuration());
  _dynamicRecorder->OnRecordingLengthMaxed.Subscribe(this, [this] { OnEndRecord(); });
  _dynamicRecorder->RecordingTime.Subscribe(this, [this](float seconds) {
    _recorderTimer->SetValue(seconds /
                             static_cast<float>(_dynamicRecorder->MaximumLengthInSeconds));
  });
  const Task<bool> recording = _dynamicRecorder->StartRecordingAsync(token);
  _isRecording.Set(true);
  co_await WaitUntil([&] { return _dynamicRecorder->IsRecording() || !recording.IsPending(); },
                     token);
  // There is no microphone: the user hears of it at once.
  if (!_dynamicRecorder->IsRecording()) OnEndRecord();
}

void AiHostRecordController::OnEndRecord() {
  if (!_isRecording.Value()) return;
  const std::shared_ptr<AudioClip> clip = _dynamicRecorder->EndRecording();
  _recordCts.Cancel();
  _isRecording.Set(false);
  if (!clip) return HandleError("", false);
  _recordEnable.Set(false);
  SendQuestionAsync(AudioUtilities::GetWavData(clip), Restart(_sendQuestionCts)).Forget();
}

// --- The question.

Task<> AiHostRecordController::SendQuestionAsync(std::string wav, CancelToken token) {
  _isAsking = true;
  // A request that has failed told the user so, and the room must go on.
  const AtEnd letAskAgain([this, token] {
    if (!token.IsCanceled() && _isAsking) HandleError("", true);
  });
  const std::optional<std::string> question = co_await SpeechToTextAsync(std::move(wav), token);
  if (!question) co_return;
  OnReceivedQuestion(*question);
  if (!question->empty()) co_return co_await AskAsync(*question, token);
  _isAsking = false;
  LetAsk();
}

Task<std::optional<std::string>> AiHostRecordController::SpeechToTextAsync(std::string wav,
                                                                           CancelToken token) {
  while (true) {
    const auto response =
        co_await networkClient().WhisperPostAsync(Decimal(_riddleRoomEvent.Id), wav, token);
    if (response.ResponseCode != RiddleRoomResponseCode::_900207) co_return response.Text.Str();
    if (!co_await WantsToAskAgainAsync(token)) co_return std::nullopt;
  }
}

Task<> AiHostRecordController::AskAsync(std::string question, CancelToken token) {
  using enum RiddleRoomResponseCode;
  RiddleRoomAskResponse response;
  while (true) {
    response = co_await networkClient().AskPostAsync(Decimal(_riddleRoomEvent.Id), question, token);
    if (response.ResponseCode != _900207) break;
    if (!co_await WantsToAskAgainAsync(token)) co_return;
  }
  if (response.ResponseCode == _900202) {
    co_return HandleError(Texts::ContainsInappropriateLanguageICanotAskQuestionsText(), false);
  }
  _isAsking = false;
  _questRemain.Set(response.Remaining);
  SpeakAsync(VoiceOf(response)).Forget();
  OnReceivedAnswer(response);
}

Task<bool> AiHostRecordController::WantsToAskAgainAsync(CancelToken token) {
  const auto choice = co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                                          .Message = Texts::TimedOutText(),
                                                          .OKButtonText = Texts::ReconnectText()},
                                                         token);
  token.ThrowIfCanceled();
  if (!choice.SelectOK) HandleError("", true);
  co_return choice.SelectOK;
}

void AiHostRecordController::HandleError(const std::string& message, bool isSilent) {
  _isAsking = false;
  OnError(message, isSilent);
  LetAsk();
}

// --- The voice.

Task<> AiHostRecordController::SpeakAsync(std::shared_ptr<AudioClip> clip) {
  CancelAiHostSpeak();
  if (clip) {
    _recordEnable.Set(false);
    co_await _aiHostSpeaker->PlayAsync(std::move(clip), _speakingCts.Token());
  }
  LetAsk();
}

void AiHostRecordController::CancelAiHostSpeak() {
  Restart(_speakingCts);
  _aiHostSpeaker->Stop();
  LetAsk();
}

void AiHostRecordController::StopAll() {
  _recordCts.Cancel();
  _sendQuestionCts.Cancel();
  _speakingCts.Cancel();
  _dynamicRecorder.reset();
  if (IsDestroyed()) return;
  _isRecording.Set(false);
  _aiHostSpeaker->Stop();
}

}  // namespace Zorvan
