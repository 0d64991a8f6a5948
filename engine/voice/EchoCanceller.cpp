#include "engine/voice/EchoCanceller.h"

#include <speex/speex_echo.h>

#include "engine/voice/Samples.h"

namespace Zorvan {

namespace {

constexpr int Rate = 48'000;
// How long after it was mixed a sound can still come back: both devices' buffers and the room.
constexpr int TailBlocks = 20;
// The two threads take turns unevenly; this much lies between them so that none runs dry.
constexpr std::size_t Cushion = 2 * EchoCanceller::BlockFrames;
constexpr std::size_t MostWaiting = 8 * EchoCanceller::BlockFrames;

SpeexEchoState* StateOf(void* state) {
  return static_cast<SpeexEchoState*>(state);
}

}  // namespace

EchoCanceller::EchoCanceller()
    : _state(speex_echo_state_init(BlockFrames, TailBlocks * BlockFrames)),
      _silentBlocks(TailBlocks),
      _reference(BlockFrames),
      _heard(BlockFrames),
      _cleaned(BlockFrames) {
  int rate = Rate;
  speex_echo_ctl(StateOf(_state), SPEEX_ECHO_SET_SAMPLING_RATE, &rate);
}

EchoCanceller::~EchoCanceller() {
  speex_echo_state_destroy(StateOf(_state));
}

void EchoCanceller::OnPlayed(std::span<const float> samples) {
  const std::lock_guard lock(_mutex);
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    _played.push_back(ToShortSample((samples[i] + samples[i + 1]) / 2));
  }
  if (_played.size() > MostWaiting) _played.erase(_played.begin(), _played.end() - Cushion);
}

void EchoCanceller::Clean(std::span<float> block) {
  if (block.size() != BlockFrames) return;
  if (!TakePlayed()) std::ranges::fill(_reference, 0);
  const bool isSilent = std::ranges::all_of(_reference, [](auto sample) { return sample == 0; });
  _silentBlocks = isSilent ? std::min(_silentBlocks + 1, TailBlocks + 1) : 0;
  // A microphone that is off, or none, has heard nothing.
  const bool hasHeard = std::ranges::any_of(block, [](float sample) { return sample != 0; });
  if (_silentBlocks > TailBlocks || !hasHeard) return;
  std::ranges::transform(block, _heard.begin(), ToShortSample);
  speex_echo_cancellation(StateOf(_state), _heard.data(), _reference.data(), _cleaned.data());
  std::ranges::transform(_cleaned, block.begin(), ToFloatSample);
}

bool EchoCanceller::TakePlayed() {
  const std::lock_guard lock(_mutex);
  _isFlowing = _played.size() >= (_isFlowing ? BlockFrames : Cushion);
  if (!_isFlowing) return false;
  std::copy_n(_played.begin(), BlockFrames, _reference.begin());
  _played.erase(_played.begin(), _played.begin() + BlockFrames);
  return true;
}

}  // namespace Zorvan
