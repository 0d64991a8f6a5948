#pragma once

#include <deque>
#include <functional>
#include <mutex>
#include <vector>

#include "engine/audio/IAudioStream.h"

namespace Zorvan {

class MicrophoneDevice;

// What the microphone hears now, as a source can play it: an even, short while later.
class MicrophoneStream : public IAudioStream {
 public:
  // `clean` changes each block first, on the capture thread.
  explicit MicrophoneStream(MicrophoneDevice& microphone,
                            std::function<void(std::span<float> block)> clean = nullptr);
  ~MicrophoneStream() override;

  void AddTo(std::span<float> samples) override;

 private:
  void Write(std::span<const float> block);
  void CutWaves();
  void WatchLateness(std::size_t frames);

  MicrophoneDevice& _microphone;
  const std::function<void(std::span<float>)> _clean;
  std::vector<float> _cleaned;
  std::mutex _mutex;
  std::deque<float> _waiting;
  // After a gap it waits until enough has come.
  bool _isFlowing = false;
  // The fewest that waited lately, in how many frames, and how many of them need not have.
  std::size_t _least = 0, _watched = 0, _surplus = 0;
  // In frames.
  std::size_t _sinceCut = 0;
  int _listener;
};

}  // namespace Zorvan
