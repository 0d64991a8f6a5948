#include "engine/audio/MicrophoneRecording.h"

#include "engine/audio/AudioClip.h"
#include "engine/audio/MicrophoneDevice.h"

namespace Zorvan {

MicrophoneRecording::MicrophoneRecording(MicrophoneDevice& microphone, double seconds, int rate,
                                         bool isLooping, Cleaner clean)
    : _microphone(microphone),
      _clip(std::make_shared<AudioClip>("Microphone", static_cast<int>(std::ceil(seconds * rate)),
                                        1, rate)),
      _isLooping(isLooping),
      _clean(std::move(clean)),
      _resampler(MicrophoneDevice::Rate, rate, 1),
      _listener(microphone.AddListener([this](std::span<const float> block) { OnBlock(block); })) {}

MicrophoneRecording::~MicrophoneRecording() {
  _microphone.RemoveListener(_listener);
}

void MicrophoneRecording::OnBlock(std::span<const float> block) {
  if (!_clean) return Write(_resampler.Convert(block));
  _cleaned.assign(block.begin(), block.end());
  _clean(_cleaned);
  Write(_resampler.Convert(_cleaned));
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
