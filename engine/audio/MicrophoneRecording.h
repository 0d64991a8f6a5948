#pragma once

#include <atomic>
#include <memory>

#include "engine/audio/Resampler.h"

namespace Zorvan {

class AudioClip;
class MicrophoneDevice;

// Writes what the microphone hears into a mono clip, for as long as it lives.
class MicrophoneRecording {
 public:
  // One that loops begins again at the clip's start; another stops at its end.
  MicrophoneRecording(MicrophoneDevice& microphone, double seconds, int rate, bool isLooping);
  ~MicrophoneRecording();

  const std::shared_ptr<AudioClip>& Clip() const { return _clip; }
  // The frame that is written next; 0 until samples arrive.
  int Position() const { return _position; }

 private:
  void Write(std::span<const float> samples);

  MicrophoneDevice& _microphone;
  const std::shared_ptr<AudioClip> _clip;
  const bool _isLooping;
  Resampler _resampler;
  std::atomic<int> _position = 0;
  int _listener;
};

}  // namespace Zorvan
