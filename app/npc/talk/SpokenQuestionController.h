#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>

#include "app/audio/recording/VoiceTake.h"
#include "app/npc/talk/AISpeaker.h"
#include "app/ui/MainServices.h"
#include "engine/assets/Element.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

namespace Zorvan {

// Takes a question by voice, has it understood and answered, and plays the answer. Whom the user
// talks with decides who understands and answers, and tells those who show the talk.
class SpokenQuestionController : public Component, protected MainServices {
 public:
  void OnTapRecordButton();
  void OnEndRecord() { _take.End(); }
  void StopAll();
  // Also one that still waits for a voice to end: nobody must be recorded unseen.
  void StopRecording();

  void SetRemaining(std::int32_t questions) { _questRemain.Set(questions); }
  bool CanPlay() const { return _questRemain.Value() != 0; }
  bool IsSpeaking() const { return Speaker() && Speaker()->IsPlaying(); }
  // Of two voices the later one is heard. Ends with the clip, and as cancelled when it is cut off.
  // Without a clip there is silence.
  Task<> SpeakAsync(std::shared_ptr<AudioClip> clip);

 protected:
  void OnCreate() override;
  void OnDestroyed() override { StopAll(); }

  virtual AISpeaker* Speaker() const = 0;
  virtual int LongestSeconds() const = 0;
  // Whoever is asked speaks out before the user is heard.
  virtual Task<> SpeakOutAsync(CancelToken token) = 0;
  virtual std::string NothingRecordedText() const { return ""; }
  virtual bool IsQuestion(const AudioClip& said) const { return true; }
  // None when the user has been told of an error; empty when nothing was understood.
  virtual Task<std::optional<std::string>> SpeechToTextAsync(std::string wav,
                                                             CancelToken token) = 0;
  // Ends with Answered or HandleError, or breaks off.
  virtual Task<> AskAsync(std::string question, CancelToken token) = 0;
  virtual void TellQuestion(const std::string& question) = 0;
  virtual void TellError(const std::string& message) = 0;
  // A request has failed, and the user knows of it.
  virtual void OnBrokenOff() { LetAsk(); }

  // In each frame. The light over the microphone follows the voice; the key that talks also asks.
  void FollowVoiceAndKey();
  void Answered() { _isAsking = false; }
  void HandleError(const std::string& message);
  // Gives the token of the next voice.
  CancelToken CutOffVoice();
  // Unless there is a question on its way already.
  void LetAsk() { _recordEnable.Set(CanPlay() && !_isAsking); }
  void ForbidToAsk() { _recordEnable.Set(false); }

  ObservableValue<bool> _isRecording;
  VoiceTake _take;

 private:
  Task<> RecordAsync(CancelToken token);
  Task<> SendQuestionAsync(std::string wav, CancelToken token);

  ObservableValue<bool> _recordEnable{true};
  ObservableValue<std::int32_t> _questRemain{10};
  // A question is on its way, and neither an answer nor an error has come.
  bool _isAsking = false;
  CancelSource _recordCts, _speakingCts, _sendQuestionCts;

  ELEMENT(Button, _recordButton);
  ELEMENT(Button, _endRecordButton);
  ELEMENT(SceneObject, _recordingUIRoot);
  ELEMENT(SceneObject, _normalUIRoot);
  ELEMENT(Image, _recordingLightImg);
  ELEMENT(Text, _restText);
  ELEMENT(Text, _questCountText);
  ELEMENT(Text, _counterText);
  ELEMENT(Text, _pleaseSpeakText);
};

}  // namespace Zorvan
