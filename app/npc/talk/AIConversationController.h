#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "app/audio/world/AudioVisualizer.h"
#include "app/masterdata/tables/NpcTables.h"
#include "app/npc/talk/AISpeaker.h"
#include "app/ui/MainServices.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Slider.h"
#include "engine/ui/Text.h"

namespace Zorvan {

class DynamicRecorder;
struct NpcConversationAskResponse;

// Takes a question by voice, has the city understand and answer it, and plays the answer. Whoever
// shows the talk listens to its three callbacks.
class AIConversationController : public Component, protected MainServices {
 public:
  AIConversationController();
  ~AIConversationController() override;

  // Empty when nothing was understood.
  std::function<void(const std::string& question)> onReceivedQuestion;
  std::function<void(const std::string& question, const NpcConversationAskResponse& response)>
      onReceivedAnswer;
  std::function<void(const std::string& message, bool closePanel)> onError;

  // Before each talk. Without a number there is no limit.
  void Setup(std::optional<std::int32_t> remaining, const MasterConversationNpc& conversationNpc);
  void StopAll();

  bool CanPlay() const { return _questRemain.Value() != 0; }
  bool IsSpeaking() const { return _speaker->IsPlaying(); }
  Task<> SpeakRandomSerifAsync(const MasterConversationNpcSystemSerif& npcSystemSerif,
                               CancelToken token);

 protected:
  void OnCreate() override;
  void OnEachFrame() override;
  void OnDestroyed() override { StopAll(); }

 private:
  void OnTapRecordButton();
  Task<> StartRecordAsync(CancelToken token);
  std::shared_ptr<AudioClip> EndRecord();
  void EndRecordAndSendToServer();

  Task<> SendQuestionAsync(std::string wav, CancelToken token);
  // Empty when it was not understood, or when the user has been told of an error.
  Task<std::string> SpeechToTextAsync(std::string wav, CancelToken token);
  Task<> SendTextToAskAsync(std::string question, CancelToken token);
  Task<> SpeakAsync(std::shared_ptr<AudioClip> clip);

  void HandleError(const std::string& message, bool closePanel);
  void CancelAISpeak();
  void LetAsk() { _recordEnable.Set(CanPlay()); }

  ObservableValue<bool> _isRecording;
  ObservableValue<bool> _recordEnable{true};
  ObservableValue<std::int32_t> _questRemain{10};
  std::unique_ptr<DynamicRecorder> _dynamicRecorder;
  MasterConversationNpc _conversationNpc;
  CancelSource _recordCts, _speakingCts, _sendQuestionCts;

  ELEMENT(Button, _recordButton);
  ELEMENT(Button, _endRecordButton);
  ELEMENT(Text, _pleaseSpeakText);
  ELEMENT(SceneObject, _recordingUIRoot);
  ELEMENT(SceneObject, _normalUIRoot);
  ELEMENT(SceneObject, _remainQuestionGroup);
  ELEMENT(Text, _restText);
  ELEMENT(Text, _questCountText);
  ELEMENT(Text, _counterText);
  ELEMENT(AISpeaker, _speaker);
  ELEMENT(AudioVisualizer, _audioVisualizer);
  ELEMENT(Image, _recordingLightImg);
  ELEMENT(Slider, _recorderTimer);
};

}  // namespace Zorvan
