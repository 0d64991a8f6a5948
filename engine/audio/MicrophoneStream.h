#pragma once

#include <deque>
#include <mutex>

#include "engine/audio/IAudioStream.h"

namespace Zorvan {

class MicrophoneDevice;

// What the microphone hears now, as a source can play it: an even, short while later.
class MicrophoneStream : public IAudioStream {
 public:
  explicit MicrophoneStream(MicrophoneDevice& microphone);
  ~MicrophoneStream() override;

  void AddTo(std::span<float> samples) override;

 private:
  void Write(std::span<const float> block);

  MicrophoneDevice& _microphone;
  std::mutex _mutex;
  std::deque<float> _waiting;
  // After a gap it waits until enough has come.
  bool _isFlowing = false;
  int _listener;
};

}  // namespace Zorvan
