/*
 * Limits how much echo to expect by comparing played and heard power, in bands of eight
 * frequencies and for each delay in blocks. Remember has to come before Hear, which takes
 * _played[0] for what went out with its block. The ceilings in _most fall at once when little is
 * heard and otherwise rise slowly. BandsOf overwrites _heard for both, so Heard() is the
 * microphone's power only after Hear.
 */
#include "engine/voice/EchoCeiling.h"

#include <algorithm>

#include "engine/voice/EchoFilter.h"

namespace Zorvan {

namespace {

// In frequencies: 375 Hz.
constexpr std::size_t BandWidth = 8;
constexpr float FirstCeiling = 0.1f;
// From block to block, since people take off their headphones.
constexpr float Rise = 1.005f;
// A room sends the same sound back several times.
constexpr float Reverberation = 3;
// Without it a silent microphone would push a ceiling to zero, from which no multiplying by Rise
// could lift it.
constexpr float Hiss = 1e-7f;

}  // namespace

EchoCeiling::EchoCeiling()
    : _transform(EchoFilter::Window),
      _sound(_transform.Count()),
      _window(EchoFilter::Window),
      _heard(_transform.Count()),
      _doubt(_transform.Count()),
      _played(EchoFilter::Stretches, Bands(_transform.Count() / BandWidth + 1)),
      _most(_played.size(), Bands(_played[0].size(), FirstCeiling)) {}

void EchoCeiling::Remember(std::span<const float> played) {
  if (played.empty()) return ComeNearer();
  std::ranges::rotate(_played, _played.end() - 1);
  _played.front() = BandsOf(played);
}

void EchoCeiling::Hear(std::span<const float> block) {
  const Bands heard = BandsOf(block);
  Bands doubt(heard.size());
  for (std::size_t ago = 0; ago + 1 < _played.size(); ++ago) {
    // What comes back within one block was played within two.
    const Bands &later = _played[ago], &earlier = _played[ago + 1];
    for (std::size_t i = 0; i < heard.size(); ++i) {
      // The quieter block sets the ceiling and the louder one the doubt. Played powers of 2 and 4
      // and a heard power of 0.01 bring a ceiling of 0.1 down to about 0.005, and the doubt is 3 *
      // 0.005 * 4 = 0.06.
      const auto [quieter, louder] = std::minmax(later[i], earlier[i]);
      float& most = _most[ago][i];
      most *= Rise;
      if (most * quieter > heard[i] + Hiss) most = (heard[i] + Hiss) / quieter;
      doubt[i] = std::max(doubt[i], Reverberation * most * louder);
    }
  }
  for (std::size_t i = 0; i < _doubt.size(); ++i) _doubt[i] = doubt[i / BandWidth];
}

void EchoCeiling::Forget() {
  for (Bands& most : _most) std::ranges::fill(most, FirstCeiling);
}

EchoCeiling::Bands EchoCeiling::BandsOf(std::span<const float> block) {
  std::ranges::copy(block, _window.end() - EchoFilter::BlockFrames);
  _transform.ToFrequencies(_window, _sound);
  Bands bands(_transform.Count() / BandWidth + 1);
  for (std::size_t i = 0; i < _heard.size(); ++i) {
    _heard[i] = _sound.Real[i] * _sound.Real[i] + _sound.Imaginary[i] * _sound.Imaginary[i];
    bands[i / BandWidth] += _heard[i] / BandWidth;
  }
  return bands;
}

void EchoCeiling::ComeNearer() {
  // _played was not moved on, so what came back after five blocks is now found at four.
  std::ranges::rotate(_most, _most.begin() + 1);
  std::ranges::fill(_most.back(), FirstCeiling);
}

}  // namespace Zorvan
