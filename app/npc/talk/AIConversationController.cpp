/*
 * Puts spoken questions to one NPC over the network: the recording becomes text, the text is
 * asked, and the answer is downloaded, played and reported through callbacks. The base class
 * drives that order, and the overrides here supply the requests, limits and texts. Both work on
 * the same asking flag and count of questions left, which decide whether the record button shows.
 * Setup must come before a talk, since the requests carry the id it stores.
 */
#include "app/npc/talk/AIConversationController.h"

#include <cmath>
#include <vector>

#include "app/api/facade/NetworkClientNpc.h"
#include "app/api/ops/npc/NpcConversationRecords.h"
#include "app/assets/RemoteAssetManager.h"
#include "app/audio/AudioUtilities.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/masterdata/controllers/MasterConversationNpcSystemSerifController.h"
#include "app/npc/NpcTexts.h"
#include "app/text/LocalizedTextList.h"
#include "engine/audio/AudioClip.h"
#include "engine/core/Needed.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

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

void AIConversationController::OnCreate() {
  SpokenQuestionController::OnCreate();
  _take.Passed.Subscribe(this, [this](float part) { _recorderTimer->SetNormalizedValue(part); });
  _isRecording.SubscribeChanges(this, [this](bool isRecording) {
    isRecording ? ShowSoundAsync().Forget() : Echo().SetClip(nullptr);
  });
}

void AIConversationController::Setup(std::optional<std::int32_t> remaining,
                                     const MasterConversationNpc& conversationNpc) {
  _conversationNpc = conversationNpc;
  _remainQuestionGroup->SetActive(remaining.has_value());
  // Without a limit the count is hidden, and the 1 only keeps CanPlay true. It is set before
  // LetAsk, which reads it.
  SetRemaining(remaining.value_or(1));
  LetAsk();
}

// --- Recording.

int AIConversationController::LongestSeconds() const {
  return MasterDataManager::Current().Basic->AIConversationRecordDuration();
}

Task<> AIConversationController::SpeakOutAsync(CancelToken token) {
  // The voice is left to finish and is not cut off; the button is hidden for that wait.
  ForbidToAsk();
  co_await WaitUntil([this] { return !IsSpeaking(); }, token);
}

std::string AIConversationController::NothingRecordedText() const {
  return Texts::AnErrorHasOccurredPleaseTryAgainText();
}

bool AIConversationController::IsQuestion(const AudioClip& said) const {
  // Exactly one second is still too short. The length is tested first, so a slip is refused
  // without reading its samples.
  return said.Seconds() > RECORD_FILE_LENGTH_THRESHOLD && !IsSilence(said);
}

AudioSource& AIConversationController::Echo() {
  return Needed(_audioVisualizer->GetInChildren<AudioEmitter>(true)).Source();
}

// Nobody hears it: it moves the bars.
Task<> AIConversationController::ShowSoundAsync() {
  const auto hasBegun = [this] { return _take.Recorder() && _take.Recorder()->IsRecording(); };
  // The recorder may start later than the flag is set, or not at all if the recording is stopped
  // first.
  co_await WaitUntil([&] { return hasBegun() || !_isRecording.Value(); }, LifeToken());
  if (!hasBegun()) co_return;
  Echo().SetMute(true);
  Echo().SetClip(_take.Recorder()->RecordingClip());
  // The clip is still being filled, so playback starts at the point recorded so far and not at the
  // beginning.
  Echo().SetTime(_take.Recorder()->RecordingTime.Value());
  Echo().Play();
}

// --- The question.

Task<std::optional<std::string>> AIConversationController::SpeechToTextAsync(std::string wav,
                                                                             CancelToken token) {
  using enum NpcConversationSpeechToTextResponseCode;
  const auto response = co_await NetworkClientNpc::Current().NpcConversationSpeechToTextAsync(
      _conversationNpc.Id, std::move(wav), token);
  if (response.ResponseCode == SUCCESS) co_return response.Text.Str();
  response.ResponseCode == OPENAI_API_TIMEOUT ? EndTalk() : HandleError("");
  // Which the talk takes for words that it did not understand.
  co_return "";
}

Task<> AIConversationController::AskAsync(std::string question, CancelToken token) {
  using enum NpcConversationAskResponseCode;
  const auto response = co_await NetworkClientNpc::Current().NpcConversationAskAsync(
      _conversationNpc.Id, question, token);
  if (response.ResponseCode == OPENAI_API_TIMEOUT) co_return EndTalk();
  if (response.ResponseCode == OPENAI_POLICY_VIORATION) {
    co_return HandleError(Texts::ContainsInappropriateLanguageICanotAskQuestionsText());
  }
  if (response.ResponseCode != SUCCESS) co_return HandleError("");

  _remainQuestionGroup->SetActive(response.Remain.has_value());
  if (response.Remain) SetRemaining(*response.Remain);
  const auto voice = co_await AudioUtilities::DownloadOggFileAndConvertToAudioClipAsync(
      response.AnswerAudioUrl, token);
  // A talk stopped during the download gets neither the voice nor the answer.
  token.ThrowIfCanceled();
  // Comes before SpeakAsync, whose closing LetAsk would keep the button hidden while the flag is
  // up.
  Answered();
  SpeakAsync(voice).Forget();
  onReceivedAnswer(question, response);
}

// Goes straight to onError because TellError passes false for closePanel, and here the panel is to
// close. The flag is cleared first, or LetAsk would leave the button hidden.
void AIConversationController::EndTalk() {
  Answered();
  onError(Texts::AIChatTimedOutText(), true);
  LetAsk();
}

// --- The voice.

Task<> AIConversationController::SpeakRandomSerifAsync(
    const MasterConversationNpcSystemSerif& npcSystemSerif, CancelToken token) {
  // Cuts off the voice before it, and ends when the caller cancels or the next voice starts.
  const CancelSource speaking = CancelSource::Linked({CutOffVoice(), token});
  const std::string voice =
      MasterConversationNpcSystemSerifExtensions::LocalizedVoiceAssetId(npcSystemSerif);
  const auto clip = co_await assets().LoadAssetAsync<AudioClip>(voice, speaking.Token());
  // The clip lives for as long as it plays.
  assets().ReleaseAsset(voice);
  // Whoever has begun to ask meanwhile is not interrupted.
  if (clip && !_isRecording.Value()) co_await _speaker->PlayAsync(clip, speaking.Token());
}

}  // namespace Zorvan
