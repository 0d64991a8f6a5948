#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "app/events/riddle/host/AIFlashAnswerVoices.h"
#include "app/events/riddle/host/AiHostSpeaker.h"
#include "app/masterdata/tables/RiddleRoomTables.h"
#include "app/npc/talk/SpokenQuestionController.h"
#include "engine/ui/ProgressFill.h"

namespace Zorvan {

struct RiddleRoomAskResponse;

// Asks the host of a riddle room. Whoever shows the talk listens to the three callbacks.
class AiHostRecordController : public SpokenQuestionController {
 public:
  // Empty when nothing was understood.
  std::function<void(const std::string& question)> OnReceivedQuestion;
  std::function<void(const RiddleRoomAskResponse& response)> OnReceivedAnswer;
  // Silent: the user knows already.
  std::function<void(const std::string& message, bool isSilent)> OnError;

  // The collection has what the host says before it listens; there may be none.
  Task<> InitDataAsync(std::int32_t remaining, MasterRiddleRoomEvent riddleRoomEvent,
                       std::shared_ptr<AIFlashAnswerCollection> beginFlashAnswerCollection,
                       CancelToken token);
  // Away while there is nothing to ask.
  void ShowControls(bool isShown) { _controls->SetActive(isShown); }
  // In each frame.
  void OnGroupUpdate() { FollowVoiceAndKey(); }

  void Speak(std::shared_ptr<AudioClip> clip) { SpeakAsync(std::move(clip)).Forget(); }
  void CancelAiHostSpeak();
  void SetActiveSpeakEffect(bool active, bool isVideoPlay) {
    _aiHostSpeaker->SetActiveEffect(active, isVideoPlay);
  }

 protected:
  void OnCreate() override;
  AISpeaker* Speaker() const override { return _aiHostSpeaker; }
  int LongestSeconds() const override;
  Task<> SpeakOutAsync(CancelToken token) override;
  Task<std::optional<std::string>> SpeechToTextAsync(std::string wav, CancelToken token) override;
  Task<> AskAsync(std::string question, CancelToken token) override;
  void TellQuestion(const std::string& question) override { OnReceivedQuestion(question); }
  void TellError(const std::string& message) override { OnError(message, false); }
  // The room must go on.
  void OnBrokenOff() override {
    OnError("", true);
    LetAsk();
  }

 private:
  // False when the user does not want to wait any longer for a city that is busy.
  Task<bool> WantsToAskAgainAsync(CancelToken token);

  MasterRiddleRoomEvent _riddleRoomEvent;
  std::shared_ptr<AIFlashAnswerCollection> _beginFlashAnswerCollection;
  AIFlashAnswerVoices _beginFlashAnswerVoices;

  ELEMENT(SceneObject, _controls);
  ELEMENT(AiHostSpeaker, _aiHostSpeaker);
  ELEMENT(ProgressFill, _recorderTimer);
};

}  // namespace Zorvan
