#pragma once

#include <memory>
#include <mutex>
#include <vector>

#include "engine/voice/AudioPushSource.h"

namespace Zorvan {

class LoudspeakerEcho;
class Platform;

// The microphone as the source of a voice. One that is missing is silent until it comes.
class MicrophoneCapture : public AudioPushSource<float> {
 public:
  MicrophoneCapture(Platform& platform, bool cancelsEcho);
  ~MicrophoneCapture() override;

  int SamplingRate() const override;
  int Channels() const override { return 1; }
  void SetCallback(BlockCallback callback) override;
  // Lets go of the microphone, whoever still holds the capture.
  void Stop();

 private:
  void OnBlock(std::span<const float> block);

  Platform* _platform;
  std::unique_ptr<LoudspeakerEcho> _echo;
  std::vector<float> _block;
  std::mutex _mutex;
  BlockCallback _callback;
  int _microphoneTap = 0;
};

}  // namespace Zorvan
