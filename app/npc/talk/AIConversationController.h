#pragma once

#include <functional>
#include <optional>

#include "app/audio/world/AudioVisualizer.h"
#include "app/masterdata/tables/NpcTables.h"
#include "app/npc/talk/SpokenQuestionController.h"
#include "engine/ui/Slider.h"

namespace Zorvan {

struct NpcConversationAskResponse;

// Asks somebody who lives in the city. Whoever shows the talk listens to the three callbacks.
class AIConversationController : public SpokenQuestionController {
 public:
  // Empty when nothing was understood.
  std::function<void(const std::string& question)> onReceivedQuestion;
  std::function<void(const std::string& question, const NpcConversationAskResponse& response)>
      onReceivedAnswer;
  std::function<void(const std::string& message, bool closePanel)> onError;

  // Before each talk. Without a number there is no limit.
  void Setup(std::optional<std::int32_t> remaining, const MasterConversationNpc& conversationNpc);
  Task<> SpeakRandomSerifAsync(const MasterConversationNpcSystemSerif& npcSystemSerif,
                               CancelToken token);

 protected:
  void OnCreate() override;
  void OnEachFrame() override { FollowVoiceAndKey(); }

  AISpeaker* Speaker() const override { return _speaker; }
  int LongestSeconds() const override;
  Task<> SpeakOutAsync(CancelToken token) override;
  std::string NothingRecordedText() const override;
  bool IsQuestion(const AudioClip& said) const override;
  Task<std::optional<std::string>> SpeechToTextAsync(std::string wav, CancelToken token) override;
  Task<> AskAsync(std::string question, CancelToken token) override;
  void TellQuestion(const std::string& question) override { onReceivedQuestion(question); }
  void TellError(const std::string& message) override { onError(message, false); }

 private:
  // The city is too busy to talk.
  void EndTalk();
  AudioSource& Echo();
  Task<> ShowSoundAsync();

  MasterConversationNpc _conversationNpc;

  ELEMENT(SceneObject, _remainQuestionGroup);
  ELEMENT(AISpeaker, _speaker);
  ELEMENT(AudioVisualizer, _audioVisualizer);
  ELEMENT(Slider, _recorderTimer);
};

}  // namespace Zorvan
