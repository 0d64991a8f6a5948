/*
 * Gives each frequency a volume by how much of its power may be echo, and filters the sound with
 * these volumes. `left` and `doubt` are a block ahead of `block`, so SetVolumes keeps each volume
 * in _next until the following call and uses the lower of the two. TurnDown then renders the block
 * through the previous and the new volumes and fades from one to the other.
 */
#include "engine/voice/EchoSuppressor.h"

#include <algorithm>
#include <cmath>
#include <numbers>
#include <utility>

#include "engine/voice/EchoFilter.h"

namespace Zorvan {

namespace {

// The volumes act as a filter of twice this length, which delays the sound by 2.7 ms.
constexpr std::size_t Delay = 128;
// About -30 dB, so a doubtful frequency becomes faint but does not vanish.
constexpr float LeastVolume = 0.03f;
constexpr float Smoothness = 0.6f;
constexpr float LeastPower = 1e-9f;

}  // namespace

EchoSuppressor::EchoSuppressor(float caution)
    : _caution(caution),
      _transform(EchoFilter::Window),
      _left(_transform.Count()),
      _next(_transform.Count(), 1),
      _heard(EchoFilter::Window),
      _samples(EchoFilter::Window),
      _sound(_transform.Count()),
      _filtered(_transform.Count()),
      _volumes(_transform.Count()),
      _volumesBefore(_transform.Count()) {}

void EchoSuppressor::TurnDown(std::span<float> block, std::span<const float> left,
                              std::span<const float> doubt) {
  std::shift_left(_heard.begin(), _heard.end(), EchoFilter::BlockFrames);
  std::ranges::copy(block, _heard.end() - EchoFilter::BlockFrames);
  _transform.ToFrequencies(_heard, _sound);
  std::swap(_volumes, _volumesBefore);
  SetVolumes(left, doubt);
  // Through returns a view of _samples, which SetVolumes and the next Through overwrite. So the
  // volumes are set first, and this result is copied out before the other is made.
  std::ranges::copy(Through(_volumesBefore), block.begin());
  const auto now = Through(_volumes);
  for (std::size_t i = 0; i < EchoFilter::BlockFrames; ++i) {
    // The next call begins with the volumes this one ends on, so there is no jump between blocks.
    block[i] = std::lerp(block[i], now[i], static_cast<float>(i) / EchoFilter::BlockFrames);
  }
}

void EchoSuppressor::SetVolumes(std::span<const float> left, std::span<const float> doubt) {
  Frequencies wanted(_transform.Count());
  for (std::size_t i = 0; i < _next.size(); ++i) {
    _left[i] = std::lerp(left[i], _left[i], Smoothness);
    // With a caution of 2 and a smoothed power of 1, a doubt of 0.2 gives 0.6, and one of 0.5
    // gives LeastVolume. When the second follows the first, the earlier block is turned down to
    // 0.03 as well.
    const float user = 1 - _caution * doubt[i] / (_left[i] + LeastPower);
    const float before = std::exchange(_next[i], std::max(user, LeastVolume));
    wanted.Real[i] = std::min(before, _next[i]);
  }
  // Cut short, and moved so that it needs no sound that is yet to come.
  _transform.ToSamples(wanted, _samples);
  std::rotate(_samples.begin(), _samples.end() - Delay, _samples.end());
  std::fill(_samples.begin() + 2 * Delay, _samples.end(), 0.f);
  for (std::size_t i = 0; i < 2 * Delay; ++i) {
    // A Hann window, 0 at the start and 1 at sample 128, softens the cut, which would otherwise
    // make the volumes ripple.
    _samples[i] *= (1 - std::cos(std::numbers::pi_v<float> * i / Delay)) / 2;
  }
  _transform.ToFrequencies(_samples, _volumes);
}

std::span<const float> EchoSuppressor::Through(const Frequencies& volumes) {
  for (std::size_t i = 0; i < _next.size(); ++i) {
    _filtered.Real[i] =
        _sound.Real[i] * volumes.Real[i] - _sound.Imaginary[i] * volumes.Imaginary[i];
    _filtered.Imaginary[i] =
        _sound.Real[i] * volumes.Imaginary[i] + _sound.Imaginary[i] * volumes.Real[i];
  }
  _transform.ToSamples(_filtered, _samples);
  return std::span(_samples).last(EchoFilter::BlockFrames);
}

}  // namespace Zorvan
