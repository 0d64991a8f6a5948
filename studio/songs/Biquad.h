/*
 * Holds the five coefficients of a filter and the two sums that it carries from sample to sample.
 * A single float runs on the filter's own past, while both sides at once need a past from the
 * caller, which leaves the filter itself unchanged.
 */
#pragma once

#include <cmath>
#include <numbers>

#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

class Biquad {
 public:
  static Biquad LowPass(float hertz, float q = 0.707f);
  static Biquad HighPass(float hertz, float q = 0.707f);
  static Biquad BandPass(float hertz, float q);
  static Biquad Peak(float hertz, float q, float decibels);
  static Biquad HighShelf(float hertz, float decibels);
  // The two of ITU-R BS.1770.
  static Biquad LoudnessShelf();
  static Biquad LoudnessHighPass();

  float operator()(float in) { return Next(in, _past); }

  // Both sides at once.
  struct BothPast {
    Both Last{}, BeforeLast{};
  };
  Both operator()(Both in, BothPast& past) const { return Next(in, past); }

 private:
  struct Past {
    float Last = 0, BeforeLast = 0;
  };
  template <class T, class TPast>
  T Next(T in, TPast& past) const {
    const T out = _b0 * in + past.Last;
    // Last must take in the old BeforeLast before that is overwritten, and both need the finished
    // out.
    past.Last = _b1 * in - _a1 * out + past.BeforeLast;
    past.BeforeLast = _b2 * in - _a2 * out;
    return out;
  }

  Biquad(double b0, double b1, double b2, double a0, double a1, double a2)
      : _b0(b0 / a0), _b1(b1 / a0), _b2(b2 / a0), _a1(a1 / a0), _a2(a2 / a0) {}

  float _b0, _b1, _b2, _a1, _a2;
  Past _past;
};

// One behind the other, in one go.
void Filter(Stereo& wave, const std::vector<Biquad>& filters);

}  // namespace Zorvan::Studio::Band
