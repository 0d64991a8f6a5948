#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "app/events/riddle/host/AIFlashAnswerVoices.h"
#include "app/events/riddle/host/AiHostSpeaker.h"
#include "app/masterdata/tables/RiddleRoomTables.h"
#include "engine/core/Stream.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/ProgressFill.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class DynamicRecorder;
struct RiddleRoomAskResponse;

// Takes a question to the host by voice, has the city understand and answer it, and plays the
// answer. Whoever shows the talk listens to its three callbacks.
class AiHostRecordController : public Component, private MainServices {
 public:
  AiHostRecordController();
  ~AiHostRecordController() override;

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
  void OnGroupUpdate();
  void OnTapRecordButton();
  void OnEndRecord();
  // For good: the room is being left.
  void StopAll();

  // Of two voices the later one is heard. Without a clip there is silence.
  void Speak(std::shared_ptr<AudioClip> clip) { SpeakAsync(std::move(clip)).Forget(); }
  // Ends with the clip, and as cancelled when it is cut off.
  Task<> SpeakAsync(std::shared_ptr<AudioClip> clip);
  void CancelAiHostSpeak();
  bool IsSpeaking() const { return _aiHostSpeaker->IsPlaying(); }
  void SetActiveSpeakEffect(bool active, bool isVideoPlay) {
    _aiHostSpeaker->SetActiveEffect(active, isVideoPlay);
  }

 protected:
  void OnCreate() override;
  void OnDestroyed() override { StopAll(); }

 private:
  Task<> StartRecordAsync(CancelToken token);

  Task<> SendQuestionAsync(std::string wav, CancelToken token);
  // None when the user has been told of an error.
  Task<std::optional<std::string>> SpeechToTextAsync(std::string wav, CancelToken token);
  Task<> AskAsync(std::string question, CancelToken token);
  // False when the user does not want to wait any longer for a city that is busy.
  Task<bool> WantsToAskAgainAsync(CancelToken token);

  void HandleError(const std::string& message, bool isSilent);
  // Unless there is a question on its way already.
  void LetAsk() { _recordEnable.Set(_questRemain.Value() > 0 && !_isAsking); }

  ObservableValue<bool> _isRecording;
  ObservableValue<bool> _recordEnable{true};
  ObservableValue<std::int32_t> _questRemain{10};
  std::unique_ptr<DynamicRecorder> _dynamicRecorder;
  // A question is on its way, and neither an answer nor an error has come.
  bool _isAsking = false;
  MasterRiddleRoomEvent _riddleRoomEvent;
  std::shared_ptr<AIFlashAnswerCollection> _beginFlashAnswerCollection;
  AIFlashAnswerVoices _beginFlashAnswerVoices;
  CancelSource _recordCts, _speakingCts, _sendQuestionCts;

  ELEMENT(SceneObject, _controls);
  ELEMENT(Button, _recordButton);
  ELEMENT(Button, _endRecordButton);
  ELEMENT(SceneObject, _recordingUIRoot);
  ELEMENT(SceneObject, _normalUIRoot);
  ELEMENT(Image, _recordingLightImg);
  ELEMENT(AiHostSpeaker, _aiHostSpeaker);
  ELEMENT(Text, _restText);
  ELEMENT(Text, _questCountText);
  ELEMENT(Text, _counterText);
  ELEMENT(Text, _pleaseSpeakText);
  ELEMENT(ProgressFill, _recorderTimer);
};

}  // namespace Zorvan
