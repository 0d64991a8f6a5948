#include "engine/audio/MicrophoneStream.h"

#include <algorithm>
#include <cmath>
#include <ranges>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/MicrophoneDevice.h"

namespace Zorvan {

namespace {

static_assert(MicrophoneDevice::Rate == AudioMixer::Rate);

// The devices of both ends count their time alone, and each works in blocks of its own.
constexpr std::size_t SamplesAtStart = MicrophoneDevice::Rate / 33;
constexpr std::size_t MostSamplesWaiting = MicrophoneDevice::Rate / 7;
// A cut takes a few waves of the voice, and there are so many a second at most.
constexpr std::size_t ShortestCut = MicrophoneDevice::Rate / 200;
constexpr std::size_t LongestCut = MicrophoneDevice::Rate / 80;
constexpr std::size_t CutsPerSecond = 10;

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
  if (_surplus >= LongestCut && _sinceCut >= MicrophoneDevice::Rate / CutsPerSecond) CutWaves();
  for (std::size_t i = 0; i + 1 < samples.size(); i += AudioMixer::Channels) {
    _isFlowing = !_waiting.empty();
    if (!_isFlowing) return;
    samples[i] += _waiting.front();
    samples[i + 1] += _waiting.front();
    _waiting.pop_front();
  }
  WatchLateness(samples.size() / AudioMixer::Channels);
}

// To where the voice sounds most like now, so that nobody hears it.
void MicrophoneStream::CutWaves() {
  constexpr std::size_t Fade = ShortestCut;
  if (_waiting.size() < SamplesAtStart + LongestCut) return;
  const auto difference = [this](std::size_t cut) {
    float sum = 0;
    for (std::size_t i = 0; i < Fade; ++i) sum += std::abs(_waiting[cut + i] - _waiting[i]);
    return sum;
  };
  const std::size_t cut =
      std::ranges::min(std::views::iota(ShortestCut, LongestCut), {}, difference);
  for (std::size_t i = 0; i < Fade; ++i) {
    _waiting[cut + i] = std::lerp(_waiting[i], _waiting[cut + i], static_cast<float>(i) / Fade);
  }
  _waiting.erase(_waiting.begin(), _waiting.begin() + static_cast<std::ptrdiff_t>(cut));
  _surplus -= cut;
  _sinceCut = 0;
}

// Each time that the loudspeakers stumble more is left waiting, and a singer would stay behind the
// music by as much.
void MicrophoneStream::WatchLateness(std::size_t frames) {
  _least = _watched == 0 ? _waiting.size() : std::min(_least, _waiting.size());
  _watched += frames;
  _sinceCut += frames;
  if (_watched < MicrophoneDevice::Rate) return;
  _watched = 0;
  _surplus = std::max(_least, SamplesAtStart) - SamplesAtStart;
}

}  // namespace Zorvan
