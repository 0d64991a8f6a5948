#pragma once

#include <atomic>
#include <functional>
#include <memory>
#include <span>
#include <vector>

#include "engine/audio/Resampler.h"

namespace Zorvan {

class AudioClip;
class MicrophoneDevice;

// Writes what the microphone hears into a mono clip, for as long as it lives.
class MicrophoneRecording {
 public:
  // Changes each block before it is written, on the capture thread.
  using Cleaner = std::function<void(std::span<float> block)>;

  // One that loops begins again at the clip's start; another stops at its end.
  MicrophoneRecording(MicrophoneDevice& microphone, double seconds, int rate, bool isLooping,
                      Cleaner clean = nullptr);
  ~MicrophoneRecording();

  const std::shared_ptr<AudioClip>& Clip() const { return _clip; }
  // The frame that is written next; 0 until samples arrive.
  int Position() const { return _position; }

 private:
  void OnBlock(std::span<const float> block);
  void Write(std::span<const float> samples);

  MicrophoneDevice& _microphone;
  const std::shared_ptr<AudioClip> _clip;
  const bool _isLooping;
  const Cleaner _clean;
  std::vector<float> _cleaned;
  Resampler _resampler;
  std::atomic<int> _position = 0;
  int _listener;
};

}  // namespace Zorvan
