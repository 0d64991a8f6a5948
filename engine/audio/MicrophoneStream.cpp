#include "engine/audio/MicrophoneStream.h"

#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"

namespace Zorvan {

namespace {

static_assert(MicrophoneDevice::Rate == AudioMixer::Rate);

// The devices of both ends count their time alone, and each works in blocks of its own.
constexpr std::size_t SamplesAtStart = MicrophoneDevice::Rate / 33;
constexpr std::size_t MostSamplesWaiting = MicrophoneDevice::Rate / 7;

}  // namespace

MicrophoneStream::MicrophoneStream(MicrophoneDevice& microphone,
                                   std::function<void(std::span<float> block)> clean)
    : _microphone(microphone),
      _clean(std::move(clean)),
      _listener(microphone.AddListener([this](std::span<const float> block) { Write(block); })) {}

MicrophoneStream::~MicrophoneStream() {
  _microphone.RemoveListener(_listener);
}

void MicrophoneStream::Write(std::span<const float> block) {
  _cleaned.assign(block.begin(), block.end());
  if (_clean) _clean(_cleaned);
  const std::lock_guard lock(_mutex);
  _waiting.insert(_waiting.end(), _cleaned.begin(), _cleaned.end());
  if (_waiting.size() <= MostSamplesWaiting) return;
  _waiting.erase(_waiting.begin(), _waiting.end() - SamplesAtStart);
}

void MicrophoneStream::AddTo(std::span<float> samples) {
  const std::lock_guard lock(_mutex);
  _isFlowing = _isFlowing || _waiting.size() >= SamplesAtStart;
  if (!_isFlowing) return;
  for (std::size_t i = 0; i + 1 < samples.size(); i += AudioMixer::Channels) {
    _isFlowing = !_waiting.empty();
    if (!_isFlowing) return;
    samples[i] += _waiting.front();
    samples[i + 1] += _waiting.front();
    _waiting.pop_front();
  }
}

}  // namespace Zorvan
