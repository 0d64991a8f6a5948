#include "engine/voice/EchoCanceller.h"

#include <speex/speex_preprocess.h>

#include <numeric>

#include "engine/voice/Samples.h"

namespace Zorvan {

namespace {

constexpr int Rate = 48'000;
// The two threads take turns unevenly; this much lies between them so that none runs dry.
constexpr std::size_t Cushion = 2 * EchoCanceller::BlockFrames;
// A busy machine's loudspeaker takes 85 ms at once, and two of those can come together.
constexpr std::size_t MostWaiting = 25 * EchoCanceller::BlockFrames;
// After this the loudspeaker is not late, but silent.
constexpr int MostBlocksLate = 25;
constexpr int BlocksToWatch = 10 * Rate / EchoCanceller::BlockFrames;
// How much fainter steady noise becomes, in decibels.
constexpr int NoiseSuppression = -15;
// The filter trusts itself a little too much.
constexpr float CautionForSpeech = 2, CautionForMarks = 30;
constexpr float CalmForVoices = 0.8f, CalmForMarks = 0.95f;
constexpr int RivalsBlocks = 400;
// What has just begun to learn also takes out a little of the user's voice, and seems better.
constexpr float ClearlyBetter = 4;
// Over about half a second, and a syllable.
constexpr float Patience = 0.98f, Haste = 0.9f;
// The filter is known to help, or to harm, by what it leaves of the microphone's power.
constexpr float Helps = 0.7f, Harms = 1.05f;

// The filters never forget what is no number.
float Bounded(float sample) {
  return std::isfinite(sample) ? std::clamp(sample, -1.f, 1.f) : 0;
}

float PowerOf(std::span<const float> block) {
  return std::inner_product(block.begin(), block.end(), block.begin(), 0.f);
}

}  // namespace

EchoCanceller::EchoCanceller(Use use)
    : _use(use),
      _filter(use == Use::Marks ? CalmForMarks : CalmForVoices),
      _rival(_filter),
      _noise(speex_preprocess_state_init(BlockFrames, Rate)),
      _suppressor(use == Use::Marks ? CautionForMarks : CautionForSpeech),
      _leastWaiting(MostWaiting),
      _reference(BlockFrames),
      _speech(BlockFrames) {}

EchoCanceller::~EchoCanceller() {
  speex_preprocess_state_destroy(static_cast<SpeexPreprocessState*>(_noise));
}

void EchoCanceller::OnPlayed(std::span<const float> samples) {
  const std::lock_guard lock(_mutex);
  for (std::size_t i = 0; i + 1 < samples.size(); i += 2) {
    _played.push_back(Bounded((samples[i] + samples[i + 1]) / 2));
  }
  if (_played.size() > MostWaiting) _played.erase(_played.begin(), _played.end() - Cushion);
}

void EchoCanceller::Clean(std::span<float> block) {
  if (block.size() != BlockFrames) return;
  const std::span<const float> played = TakePlayed();
  if (_use == Use::Speech) _ceiling.Remember(played);
  // A microphone that is off, or none, has heard nothing.
  if (std::ranges::all_of(block, [](float sample) { return sample == 0; })) return;
  std::ranges::transform(block, block.begin(), Bounded);
  _microphone.assign(block.begin(), block.end());
  TakeEchoOutOf(block, played);
  if (_use == Use::Song) return;
  if (_use == Use::Speech) RatherHear(_microphone, block);
  TakeNoiseOutOf(block);
  if (_knowsTheWay) {
    _suppressor.TurnDown(block, _filter.Left(), _filter.Doubt());
  } else {
    _suppressor.TurnDown(block, _ceiling.Heard(), _ceiling.Doubt());
  }
}

void EchoCanceller::TakeEchoOutOf(std::span<float> block, std::span<const float> played) {
  _rivalsBlock.assign(block.begin(), block.end());
  _filter.TakeEchoOutOf(block, played);
  _rival.TakeEchoOutOf(_rivalsBlock, played);
  _left = std::lerp(PowerOf(block), _left, Patience);
  _rivalsLeft = std::lerp(PowerOf(_rivalsBlock), _rivalsLeft, Patience);
  const bool isBetter = ClearlyBetter * _rivalsLeft < _left;
  if (isBetter) {
    std::swap(_filter, _rival);
    std::ranges::copy(_rivalsBlock, block.begin());
  }
  if (!isBetter && ++_rivalsAge < RivalsBlocks) return;
  _rival.Forget();
  _rivalsAge = 0;
  _rivalsLeft = _left = PowerOf(block);
}

void EchoCanceller::RatherHear(std::span<const float> microphone, std::span<float> block) {
  _ceiling.Hear(microphone);
  _heard.Add(PowerOf(microphone));
  _filtered.Add(PowerOf(block));
  const float before = _knowsTheWay ? 0 : 1;
  if (_filtered.Now < Helps * _heard.Now) {
    _knowsTheWay = true;
  } else if (_filtered.Lately > Harms * _heard.Lately) {
    _knowsTheWay = false;
  }
  const float after = _knowsTheWay ? 0 : 1;
  for (std::size_t i = 0; i < block.size(); ++i) {
    const float share = std::lerp(before, after, static_cast<float>(i) / BlockFrames);
    block[i] = std::lerp(block[i], microphone[i], share);
  }
}

void EchoCanceller::Loudness::Add(float power) {
  Now = std::lerp(power, Now, Haste);
  Lately = std::lerp(power, Lately, Patience);
}

void EchoCanceller::TakeNoiseOutOf(std::span<float> block) {
  auto* state = static_cast<SpeexPreprocessState*>(_noise);
  int suppression = _notes.Hear(block) ? 0 : NoiseSuppression;
  speex_preprocess_ctl(state, SPEEX_PREPROCESS_SET_NOISE_SUPPRESS, &suppression);
  std::ranges::transform(block, _speech.begin(), ToShortSample);
  speex_preprocess_run(state, _speech.data());
  std::ranges::transform(_speech, block.begin(), ToFloatSample);
}

std::span<const float> EchoCanceller::TakePlayed() {
  const std::lock_guard lock(_mutex);
  _isFlowing = _played.size() >= (_isFlowing ? BlockFrames : Cushion);
  if (!_isFlowing) {
    if (++_blocksLate <= MostBlocksLate) return {};
    std::ranges::fill(_reference, 0.f);
    return _reference;
  }
  _blocksLate = 0;
  std::copy_n(_played.begin(), BlockFrames, _reference.begin());
  _played.erase(_played.begin(), _played.begin() + BlockFrames);
  CatchUp();
  return _reference;
}

void EchoCanceller::CatchUp() {
  _leastWaiting = std::min(_leastWaiting, _played.size());
  if (++_blocksTaken % BlocksToWatch != 0) return;
  const std::size_t least = std::exchange(_leastWaiting, MostWaiting);
  if (least <= 2 * Cushion) return;
  _played.erase(_played.begin(), _played.begin() + least - Cushion);
  _ceiling.Forget();
}

}  // namespace Zorvan
