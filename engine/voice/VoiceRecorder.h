#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/SceneObject.h"

namespace Zorvan {

class AudioSourceDescription;
class MicrophoneCapture;
class OutgoingVoiceBase;
class SessionRunner;
struct VoiceSwitches;

enum class MicrophoneKind {
  Native,  // for speech: without the echo of the loudspeaker
  Engine   // as it comes, for a mixing desk or an instrument
};

// Makes the user's outgoing voice while recording is enabled and the voice client is joined.
// Whatever needs a new voice takes effect with the next frame, so listeners that come meanwhile
// hear of it.
class VoiceRecorder : public Component {
 public:
  VoiceRecorder();
  ~VoiceRecorder() override;

  bool RecordingEnabled() const { return _isRecordingEnabled; }
  void SetRecordingEnabled(bool isEnabled);
  void SetTransmitEnabled(bool isEnabled);
  int BitRate() const;
  void SetBitRate(int bitsPerSecond);
  // Everybody hears group 0; another only those who listen to it.
  std::uint8_t InterestGroup() const;
  void SetInterestGroup(std::uint8_t group);

  // Each of these makes a new voice when it changes something.
  MicrophoneKind Microphone() const { return _microphone; }
  void SetMicrophone(MicrophoneKind kind);
  // In place of the microphone; none goes back to it.
  void SetInputSource(std::shared_ptr<AudioSourceDescription> source);
  // 8000, 12000, 16000, 24000 or 48000.
  int SamplingRate() const { return _samplingRate; }
  void SetSamplingRate(int rate);
  // The id of the object that speaks; the VoiceSpeaker of the user's own avatar sets it.
  std::uint32_t UserData() const { return _userData; }
  void SetUserData(std::uint32_t userData);
  // Also takes the source back from whoever has replaced its callback.
  void RestartRecording();

  // None while nothing is recorded.
  const std::shared_ptr<OutgoingVoiceBase>& Voice() const { return _voice; }

 protected:
  void OnEachFrame() override;
  void OnDestroyed() override { RestartRecording(); }

 private:
  template <class T>
  void Change(T& setting, T value);
  void Start(SessionRunner& runner);
  template <class TSample>
  bool StartWith(SessionRunner& runner, const std::shared_ptr<AudioSourceDescription>& source);

  std::shared_ptr<VoiceSwitches> _switches;
  std::shared_ptr<AudioSourceDescription> _inputSource;
  std::shared_ptr<MicrophoneCapture> _capture;
  std::shared_ptr<OutgoingVoiceBase> _voice;
  MicrophoneKind _microphone = MicrophoneKind::Native;
  int _samplingRate = 48'000;
  std::uint32_t _userData = 0;
  std::uint8_t _stream = 0;
  bool _isRecordingEnabled = false;
  // A source that can't be used is not tried again until something changes.
  bool _hasTried = false;
};

}  // namespace Zorvan
