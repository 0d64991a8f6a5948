/*
 * Predicts the echo as a sum over 40 stretches, each the frequencies of one earlier played window
 * times a learned way, subtracts it, and corrects the ways by what is left, as a Kalman filter
 * does at each frequency. The order in TakeEchoOutOf matters: Predict fills _echo and _doubt from
 * the ways as they were, and Learn needs both, along with _rest. A stretch is matched to its
 * played window by counting back from _now, so either _now moves on or the stretches move nearer.
 * _samples is only scratch space.
 */
#include "engine/voice/EchoFilter.h"

#include <algorithm>
#include <cmath>

#include "engine/audio/Lanes.h"

namespace Zorvan {

namespace {

// The part of a window that is heard.
constexpr float Heard = static_cast<float>(EchoFilter::BlockFrames) / EchoFilter::Window;
// Before it knows anything, the echo is taken to be nearly as loud as the loudspeaker. If it were
// taken to be louder, who has headphones would lose their first words.
constexpr float FirstError = 0.01f;
// What is left of its knowledge from block to block. Clocks of two devices differ, people move.
constexpr float WayMemory = 0.998f;
// LeastUser keeps _pace finite when nothing is doubted or left. LeastError keeps an error above
// zero, for at zero error a way would learn nothing.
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
  // The first 544 samples of the prediction have no microphone sound to be compared with. As zeros
  // they keep that part of it out of what the ways learn from.
  std::fill_n(_samples.begin(), before, 0.f);
  std::ranges::copy(block, _samples.begin() + before);
  _transform.ToFrequencies(_samples, _rest);
  Learn();
}

void EchoFilter::Remember(std::span<const float> played) {
  std::shift_left(_lastPlayed.begin(), _lastPlayed.end(), BlockFrames);
  std::ranges::copy(played, _lastPlayed.end() - BlockFrames);
  _now = (_now + 1) % Stretches;
  // The window also holds 544 earlier samples, so the block after a loud one does not count as
  // silent yet. For silence _played[_now] keeps its old frequencies, and Played has to hide them.
  _isSilent[_now] =
      std::ranges::all_of(_lastPlayed, [](float sample) { return std::abs(sample) < Unheard; });
  if (!_isSilent[_now]) _transform.ToFrequencies(_lastPlayed, _played[_now]);
}

void EchoFilter::Forget() {
  // What was played and _user stay, so it can learn at once from all 40 blocks instead of waiting
  // for them to fill again.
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
    const Stretch& stretch = _stretches[ago];
    InLanes(_doubt.size(), [&]<typename Part>(std::size_t i) {
      const Part real = From<Part>(played->Real[i]).All;
      const Part imaginary = From<Part>(played->Imaginary[i]).All;
      const Part wayReal = From<Part>(stretch.Way.Real[i]).All;
      const Part wayImaginary = From<Part>(stretch.Way.Imaginary[i]).All;
      const Part power = real * real + imaginary * imaginary;
      From<Part>(_echo.Real[i]).All += real * wayReal - imaginary * wayImaginary;
      From<Part>(_echo.Imaginary[i]).All += real * wayImaginary + imaginary * wayReal;
      // The power is that of all 1024 samples, but only 480 of them are compared with the
      // microphone, hence Heard.
      From<Part>(_doubt[i]).All += Heard * From<Part>(stretch.Error[i]).All * power;
    });
  }
}

// It follows what is left the more, the less it knew and the less the user can have said.
void EchoFilter::Learn() {
  InLanes(_left.size(), [&]<typename Part>(std::size_t i) {
    const Part restReal = From<Part>(_rest.Real[i]).All;
    const Part restImaginary = From<Part>(_rest.Imaginary[i]).All;
    const Part echoReal = From<Part>(_echo.Real[i]).All;
    const Part echoImaginary = From<Part>(_echo.Imaginary[i]).All;
    const Part left = restReal * restReal + restImaginary * restImaginary;
    const Part user = _calm * From<Part>(_user[i]).All + (1 - _calm) * left;
    From<Part>(_left[i]).All = left;
    From<Part>(_user[i]).All = user;
    // _doubt already contains the share of each stretch, Heard * Error * power, so `known` below
    // stays under 1 and no error turns negative. Rattling is added only afterwards: it raises what
    // Doubt() tells, but does not slow the learning.
    From<Part>(_pace[i]).All = 1 / (From<Part>(_doubt[i]).All + user + LeastUser);
    From<Part>(_doubt[i]).All +=
        Rattling * Heard * (echoReal * echoReal + echoImaginary * echoImaginary);
  });
  for (std::size_t ago = 0; ago < Stretches; ++ago) {
    const Frequencies* played = Played(ago);
    // After silence there is nothing to learn from, so the way and its error stay as they are and
    // do not fade.
    if (!played) continue;
    Stretch& stretch = _stretches[ago];
    InLanes(_left.size(), [&]<typename Part>(std::size_t i) {
      const Part real = From<Part>(played->Real[i]).All;
      const Part imaginary = From<Part>(played->Imaginary[i]).All;
      const Part restReal = From<Part>(_rest.Real[i]).All;
      const Part restImaginary = From<Part>(_rest.Imaginary[i]).All;
      const Part error = From<Part>(stretch.Error[i]).All;
      const Part pace = error * From<Part>(_pace[i]).All;
      const Part wayReal = WayMemory * (From<Part>(stretch.Way.Real[i]).All +
                                        pace * (real * restReal + imaginary * restImaginary));
      const Part wayImaginary = WayMemory * (From<Part>(stretch.Way.Imaginary[i]).All +
                                             pace * (real * restImaginary - imaginary * restReal));
      From<Part>(stretch.Way.Real[i]).All = wayReal;
      From<Part>(stretch.Way.Imaginary[i]).All = wayImaginary;
      const Part strength = wayReal * wayReal + wayImaginary * wayImaginary;
      // An error of 0.01 and a played power of 100 make a share of 0.47. If that is all the doubt
      // and the user's part is near 0, `known` is nearly 1 and the error almost vanishes; if the
      // user's part is 4.7, `known` is 0.09 and the error falls by about a tenth.
      const Part known = Heard * pace * (real * real + imaginary * imaginary);
      From<Part>(stretch.Error[i]).All = WayMemory * WayMemory * (1 - known) * error +
                                         (1 - WayMemory * WayMemory) * strength + LeastError;
    });
  }
  // Each cut costs two transforms. With four of 40 at a time, a stretch has its turn every ten
  // blocks, or 100 ms.
  for (std::size_t i = 0; i < CutAtOnce; ++i) {
    _nextToCut = (_nextToCut + 1) % Stretches;
    if (Played(_nextToCut)) KeepToItsLength(_stretches[_nextToCut]);
  }
}

// Multiplied frequencies wrap round the window. A way of 480 samples reaches from sample 544, the
// first one used, back to 65 and so stays inside. What lies beyond 480 is the next stretch's to
// learn.
void EchoFilter::KeepToItsLength(Stretch& stretch) {
  _transform.ToSamples(stretch.Way, _samples);
  std::fill(_samples.begin() + BlockFrames, _samples.end(), 0.f);
  _transform.ToFrequencies(_samples, stretch.Way);
}

}  // namespace Zorvan
