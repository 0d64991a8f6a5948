#include "engine/voice/EchoCanceller.h"

#include <speex/speex_echo.h>
#include <speex/speex_preprocess.h>

#include "engine/voice/Samples.h"

namespace Zorvan {

namespace {

constexpr int Rate = 48'000;
// How long after it was mixed a sound can still come back: both devices' buffers, a wireless
// loudspeaker and the room.
constexpr int TailBlocks = 40;
// The two threads take turns unevenly; this much lies between them so that none runs dry.
constexpr std::size_t Cushion = 2 * EchoCanceller::BlockFrames;
// A busy machine's loudspeaker takes 85 ms at once, and two of those can come together.
constexpr std::size_t MostWaiting = 25 * EchoCanceller::BlockFrames;
constexpr int BlocksToWatch = 10 * Rate / EchoCanceller::BlockFrames;
// How much fainter steady noise becomes, in decibels.
constexpr int NoiseSuppression = -15;

SpeexEchoState* StateOf(void* state) {
  return static_cast<SpeexEchoState*>(state);
}

SpeexPreprocessState* SuppressorOf(void* suppressor) {
  return static_cast<SpeexPreprocessState*>(suppressor);
}

}  // namespace

EchoCanceller::EchoCanceller()
    : _state(speex_echo_state_init(BlockFrames, TailBlocks * BlockFrames)),
      _suppressor(speex_preprocess_state_init(BlockFrames, Rate)),
      _leastWaiting(MostWaiting),
      _reference(BlockFrames),
      _heard(BlockFrames),
      _cleaned(BlockFrames) {
  int rate = Rate;
  speex_echo_ctl(StateOf(_state), SPEEX_ECHO_SET_SAMPLING_RATE, &rate);
  speex_preprocess_ctl(SuppressorOf(_suppressor), SPEEX_PREPROCESS_SET_ECHO_STATE, _state);
  // Else the user would be turned down too when both talk at once.
  int suppressionOfSpeech = 0;
  speex_preprocess_ctl(SuppressorOf(_suppressor), SPEEX_PREPROCESS_SET_ECHO_SUPPRESS_ACTIVE,
                       &suppressionOfSpeech);
}

EchoCanceller::~EchoCanceller() {
  speex_preprocess_state_destroy(SuppressorOf(_suppressor));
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
  // A microphone that is off, or none, has heard nothing.
  if (std::ranges::all_of(block, [](float sample) { return sample == 0; })) return;
  std::ranges::transform(block, _heard.begin(), ToShortSample);
  speex_echo_cancellation(StateOf(_state), _heard.data(), _reference.data(), _cleaned.data());
  int noise = _notes.Hear(block) ? 0 : NoiseSuppression;
  speex_preprocess_ctl(SuppressorOf(_suppressor), SPEEX_PREPROCESS_SET_NOISE_SUPPRESS, &noise);
  speex_preprocess_run(SuppressorOf(_suppressor), _cleaned.data());
  std::ranges::transform(_cleaned, block.begin(), ToFloatSample);
}

bool EchoCanceller::TakePlayed() {
  const std::lock_guard lock(_mutex);
  _isFlowing = _played.size() >= (_isFlowing ? BlockFrames : Cushion);
  if (!_isFlowing) return false;
  std::copy_n(_played.begin(), BlockFrames, _reference.begin());
  _played.erase(_played.begin(), _played.begin() + BlockFrames);
  CatchUp();
  return true;
}

void EchoCanceller::CatchUp() {
  _leastWaiting = std::min(_leastWaiting, _played.size());
  if (++_blocksTaken % BlocksToWatch != 0) return;
  const std::size_t least = std::exchange(_leastWaiting, MostWaiting);
  if (least > 2 * Cushion) _played.erase(_played.begin(), _played.begin() + least - Cushion);
}

}  // namespace Zorvan
