#include "engine/voice/EchoFilter.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

namespace {

// The part of a window that is heard.
constexpr float Heard = static_cast<float>(EchoFilter::BlockFrames) / EchoFilter::Window;
// Before it knows anything, the echo is taken to be nearly as loud as the loudspeaker. If it were
// taken to be louder, who has headphones would lose their first words.
constexpr float FirstError = 0.01f;
// What is left of its knowledge from block to block. Clocks of two devices differ, people move.
constexpr float WayMemory = 0.998f;
constexpr float Unheard = 1e-6f, LeastUser = 1e-4f, LeastError = 1e-10f;
// The part of an echo that no filter can know: loudspeakers rattle.
constexpr float Rattling = 0.02f;
constexpr std::size_t CutAtOnce = 4;

}  // namespace

EchoFilter::Stretch::Stretch(std::size_t frequencies)
    : Way(frequencies), Error(frequencies, FirstError) {}

EchoFilter::EchoFilter(float calm)
    : _calm(calm),
      _transform(Window),
      _stretches(Stretches, Stretch(_transform.Count())),
      _played(Stretches, Frequencies(_transform.Count())),
      _isSilent(Stretches, true),
      _lastPlayed(Window),
      _samples(Window),
      _echo(_transform.Count()),
      _rest(_transform.Count()),
      _left(_transform.Count()),
      _doubt(_transform.Count()),
      _user(_transform.Count()),
      _pace(_transform.Count()) {}

void EchoFilter::TakeEchoOutOf(std::span<float> block, std::span<const float> played) {
  if (played.empty()) {
    ComeNearer();
  } else {
    Remember(played);
  }
  Predict();
  _transform.ToSamples(_echo, _samples);
  // Only the last block of the window is whole.
  const std::size_t before = Window - BlockFrames;
  for (std::size_t i = 0; i < BlockFrames; ++i) block[i] -= _samples[before + i];
  std::fill_n(_samples.begin(), before, 0.f);
  std::ranges::copy(block, _samples.begin() + before);
  _transform.ToFrequencies(_samples, _rest);
  Learn();
}

void EchoFilter::Remember(std::span<const float> played) {
  std::shift_left(_lastPlayed.begin(), _lastPlayed.end(), BlockFrames);
  std::ranges::copy(played, _lastPlayed.end() - BlockFrames);
  _now = (_now + 1) % Stretches;
  _isSilent[_now] =
      std::ranges::all_of(_lastPlayed, [](float sample) { return std::abs(sample) < Unheard; });
  if (!_isSilent[_now]) _transform.ToFrequencies(_lastPlayed, _played[_now]);
}

void EchoFilter::Forget() {
  std::ranges::fill(_stretches, Stretch(_transform.Count()));
}

void EchoFilter::ComeNearer() {
  std::ranges::rotate(_stretches, _stretches.begin() + 1);
  _stretches.back() = Stretch(_transform.Count());
}

const Frequencies* EchoFilter::Played(std::size_t blocksAgo) const {
  const std::size_t at = (_now + Stretches - blocksAgo) % Stretches;
  return _isSilent[at] ? nullptr : &_played[at];
}

void EchoFilter::Predict() {
  std::ranges::fill(_echo.Real, 0.f);
  std::ranges::fill(_echo.Imaginary, 0.f);
  std::ranges::fill(_doubt, 0.f);
  for (std::size_t ago = 0; ago < Stretches; ++ago) {
    const Frequencies* played = Played(ago);
    if (!played) continue;
    const auto& [way, error] = _stretches[ago];
    for (std::size_t i = 0; i < _doubt.size(); ++i) {
      const float real = played->Real[i], imaginary = played->Imaginary[i];
      _echo.Real[i] += real * way.Real[i] - imaginary * way.Imaginary[i];
      _echo.Imaginary[i] += real * way.Imaginary[i] + imaginary * way.Real[i];
      _doubt[i] += Heard * error[i] * (real * real + imaginary * imaginary);
    }
  }
}

// It follows what is left the more, the less it knew and the less the user can have said.
void EchoFilter::Learn() {
  for (std::size_t i = 0; i < _left.size(); ++i) {
    _left[i] = _rest.Real[i] * _rest.Real[i] + _rest.Imaginary[i] * _rest.Imaginary[i];
    _user[i] = _calm * _user[i] + (1 - _calm) * _left[i];
    _pace[i] = 1 / (_doubt[i] + _user[i] + LeastUser);
    _doubt[i] += Rattling * Heard *
                 (_echo.Real[i] * _echo.Real[i] + _echo.Imaginary[i] * _echo.Imaginary[i]);
  }
  for (std::size_t ago = 0; ago < Stretches; ++ago) {
    const Frequencies* played = Played(ago);
    if (!played) continue;
    auto& [way, error] = _stretches[ago];
    for (std::size_t i = 0; i < _left.size(); ++i) {
      const float real = played->Real[i], imaginary = played->Imaginary[i];
      const float pace = error[i] * _pace[i];
      way.Real[i] = WayMemory *
                    (way.Real[i] + pace * (real * _rest.Real[i] + imaginary * _rest.Imaginary[i]));
      way.Imaginary[i] =
          WayMemory *
          (way.Imaginary[i] + pace * (real * _rest.Imaginary[i] - imaginary * _rest.Real[i]));
      const float strength = way.Real[i] * way.Real[i] + way.Imaginary[i] * way.Imaginary[i];
      const float known = Heard * pace * (real * real + imaginary * imaginary);
      error[i] = WayMemory * WayMemory * (1 - known) * error[i] +
                 (1 - WayMemory * WayMemory) * strength + LeastError;
    }
  }
  for (std::size_t i = 0; i < CutAtOnce; ++i) {
    _nextToCut = (_nextToCut + 1) % Stretches;
    if (Played(_nextToCut)) KeepToItsLength(_stretches[_nextToCut]);
  }
}

void EchoFilter::KeepToItsLength(Stretch& stretch) {
  _transform.ToSamples(stretch.Way, _samples);
  std::fill(_samples.begin() + BlockFrames, _samples.end(), 0.f);
  _transform.ToFrequencies(_samples, stretch.Way);
}

}  // namespace Zorvan
