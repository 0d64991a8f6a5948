#pragma once

#include <memory>

#include "app/audio/filters/AudioFilterSaver.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

class AudioEmitter;
class AudioFilterReader;

// Records the microphone the way that a karaoke room does, to listen to it while developing.
class KaraokeDebug : public Component {
 public:
  static KaraokeDebug* Instance();

  KaraokeDebug() : _saver("KaraokeDebug") {}

  void MicrophoneStart();
  void MicrophoneEnd();
  Task<> PlayRecordedAudioClipAsync();
  std::shared_ptr<AudioClip> RecordedAudioClip() const;

 protected:
  void OnCreate() override;

 private:
  AudioEmitter* _microphone = nullptr;
  AudioFilterReader* _reader = nullptr;
  AudioEmitter* _playback = nullptr;
  AudioFilterSaver _saver;
  bool _isOn = false;
};

}  // namespace Zorvan
