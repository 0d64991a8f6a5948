#include "engine/audio/MicrophoneRecording.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/MicrophoneDevice.h"

namespace Zorvan {

MicrophoneRecording::MicrophoneRecording(MicrophoneDevice& microphone, double seconds, int rate,
                                         bool isLooping)
    : _microphone(microphone),
      _clip(std::make_shared<AudioClip>("Microphone", static_cast<int>(std::ceil(seconds * rate)),
                                        1, rate)),
      _isLooping(isLooping),
      _resampler(MicrophoneDevice::Rate, rate, 1),
      _listener(microphone.AddListener(
          [this](std::span<const float> block) { Write(_resampler.Convert(block)); })) {}

MicrophoneRecording::~MicrophoneRecording() {
  _microphone.RemoveListener(_listener);
}

void MicrophoneRecording::Write(std::span<const float> samples) {
  while (!samples.empty() && _position < _clip->Frames()) {
    const int count = std::min(static_cast<int>(samples.size()), _clip->Frames() - _position);
    _clip->Write(samples.first(count), _position);
    samples = samples.subspan(count);
    _position = _isLooping ? (_position + count) % _clip->Frames() : _position + count;
  }
}

}  // namespace Zorvan
