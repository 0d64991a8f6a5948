/*
 * Sends a recorded question to the server as sound, gets its text back, asks that text and plays
 * the answer. InitDataAsync has to come first, since it sets the event, the remaining count and
 * the flash voices that the later steps use. Both requests share one retry rule: on the code
 * _900207 the user decides whether the same request is sent again.
 */
#include "app/events/riddle/host/AiHostRecordController.h"

#include "app/api/facade/NetworkClientContest.h"
#include "app/api/ops/riddleroom/RiddleRoomRecords.h"
#include "app/audio/AudioUtilities.h"
#include "app/events/EventsTexts.h"
#include "app/events/riddle/host/AIFlashAnswerCollection.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/text/LocalizedTextList.h"
#include "app/ui/dialogs/OkCancelDialog.h"
#include "engine/core/Guard.h"

namespace Zorvan {

void AiHostRecordController::OnCreate() {
  SpokenQuestionController::OnCreate();
  _take.Passed.Subscribe(this, [this](float part) { _recorderTimer->SetValue(part); });
}

Task<> AiHostRecordController::InitDataAsync(
    std::int32_t remaining, MasterRiddleRoomEvent riddleRoomEvent,
    std::shared_ptr<AIFlashAnswerCollection> beginFlashAnswerCollection, CancelToken token) {
  _riddleRoomEvent = std::move(riddleRoomEvent);
  _beginFlashAnswerCollection = std::move(beginFlashAnswerCollection);
  SetRemaining(remaining);
  co_await _aiHostSpeaker->InitAsync(token);
  if (!_beginFlashAnswerCollection) co_return;
  // Loading the voices now lets SpeakOutAsync begin without a wait.
  co_await _beginFlashAnswerVoices.PreloadAsync(*_beginFlashAnswerCollection, token);
}

int AiHostRecordController::LongestSeconds() const {
  return MasterDataManager::Current().Basic->RiddleRoomRecordDuration();
}

Task<> AiHostRecordController::SpeakOutAsync(CancelToken token) {
  CancelAiHostSpeak();
  if (!_beginFlashAnswerCollection) co_return;
  const AIFlashAnswerData line =
      AIFlashAnswerCollectionExtension::GetRandom(*_beginFlashAnswerCollection);
  // The voice is only looked up, not loaded, so a line whose sound is not there is passed over in
  // silence.
  const auto voice = _beginFlashAnswerVoices.Find(line.VoiceAsset);
  if (voice) co_await SpeakAsync(voice);
}

void AiHostRecordController::CancelAiHostSpeak() {
  CutOffVoice();
  LetAsk();
}

// --- The question.

Task<std::optional<std::string>> AiHostRecordController::SpeechToTextAsync(std::string wav,
                                                                           CancelToken token) {
  while (true) {
    // The recording is passed without a move, because another round needs it again.
    const auto response = co_await NetworkClientContest::Current().WhisperPostAsync(
        Decimal(_riddleRoomEvent.Id), wav, token);
    if (response.ResponseCode != RiddleRoomResponseCode::_900207) co_return response.Text.Str();
    // No value means that the user gave up, which is different from an empty text.
    if (!co_await WantsToAskAgainAsync(token)) co_return std::nullopt;
  }
}

Task<> AiHostRecordController::AskAsync(std::string question, CancelToken token) {
  using enum RiddleRoomResponseCode;
  RiddleRoomAskResponse response;
  while (true) {
    response = co_await NetworkClientContest::Current().AskPostAsync(Decimal(_riddleRoomEvent.Id),
                                                                     question, token);
    if (response.ResponseCode != _900207) break;
    // Giving up leaves the remaining count as it was and reports no answer.
    if (!co_await WantsToAskAgainAsync(token)) co_return;
  }
  // A refused question ends here with an error, before the count or the voice is touched.
  if (response.ResponseCode == _900202) {
    co_return HandleError(Texts::ContainsInappropriateLanguageICanotAskQuestionsText());
  }
  Answered();
  // The count is taken from the response and not reduced here, so it follows the server.
  SetRemaining(response.Remaining);
  // One that can't be played leaves the answer to be read.
  std::shared_ptr<AudioClip> voice;
  RunGuarded([&] { voice = AudioUtilities::FromBase64Ogg(response.AudioUrl.Str()); });
  // Speak does not wait for the voice to end, so the listener gets the answer at once.
  Speak(voice);
  OnReceivedAnswer(response);
}

Task<bool> AiHostRecordController::WantsToAskAgainAsync(CancelToken token) {
  const auto choice = co_await OkCancelDialog::OpenAsync({.DialogType = OkCancelDialog::OK_Cancel,
                                                          .Message = Texts::TimedOutText(),
                                                          .OKButtonText = Texts::ReconnectText()},
                                                         token);
  // A cancelled dialog must not pass for a choice of the user, so the token is checked before the
  // result is read.
  token.ThrowIfCanceled();
  co_return choice.SelectOK;
}

}  // namespace Zorvan
