#pragma once

#include "app/audio/recording/IDynamicMicrophone.h"

namespace Zorvan {

class MicrophoneRecording;

// Records from the microphone itself, in whole seconds.
class DynamicDeviceMicrophone : public IDynamicMicrophone {
 public:
  static constexpr int SAMPLING_FREQUENCY = 44'100;

  DynamicDeviceMicrophone();
  ~DynamicDeviceMicrophone() override;

  // Never below 0.1, so that a meter shows that it is there.
  float Loudness() const override;
  bool IsRecording() const override { return _isRecording; }
  std::shared_ptr<AudioClip> RecordingClip() const override { return _clip; }
  Task<bool> StartAsync(int maximumLengthInSeconds, CancelToken token) override;
  std::shared_ptr<AudioClip> End() override;
  RecordData GetRecordData() const override;

 private:
  std::unique_ptr<MicrophoneRecording> _recording;
  std::shared_ptr<AudioClip> _clip;
  double _startTime = 0;
  bool _isRecording = false;
};

}  // namespace Zorvan
