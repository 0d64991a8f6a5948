/*
 * Turns a pitch, a width and a gain into the coefficients of second-order filters, and runs chains
 * of them over a stereo wave. The makers hand numerator and denominator to the private
 * constructor, which divides by the fourth value. FilterBoth sends a sample through its whole
 * group of filters before it turns to the next sample.
 */
#include "studio/songs/Biquad.h"

namespace Zorvan::Studio::Band {

namespace {

// The pitch must lie above 0 and below half of Rate, and q above 0: only then is Alpha positive,
// which keeps the filters stable.
struct Corner {
  Corner(float hertz, float q)
      : Cosine(std::cos(2 * std::numbers::pi * hertz / Rate)),
        Alpha(std::sin(2 * std::numbers::pi * hertz / Rate) / (2 * q)) {}
  double Cosine, Alpha;
};

}  // namespace

Biquad Biquad::LowPass(float hertz, float q) {
  const auto [c, a] = Corner(hertz, q);
  return {(1 - c) / 2, 1 - c, (1 - c) / 2, 1 + a, -2 * c, 1 - a};
}

Biquad Biquad::HighPass(float hertz, float q) {
  const auto [c, a] = Corner(hertz, q);
  return {(1 + c) / 2, -1 - c, (1 + c) / 2, 1 + a, -2 * c, 1 - a};
}

Biquad Biquad::BandPass(float hertz, float q) {
  const auto [c, a] = Corner(hertz, q);
  return {a, 0, -a, 1 + a, -2 * c, 1 - a};
}

Biquad Biquad::Peak(float hertz, float q, float decibels) {
  const auto [c, a] = Corner(hertz, q);
  // Over 40 and not 20, since the gain counts twice at the middle, once above and once below the
  // line: 6 dB give 1.41, and 1.41 squared is 2.
  const double gain = std::pow(10, decibels / 40);
  return {1 + a * gain, -2 * c, 1 - a * gain, 1 + a / gain, -2 * c, 1 - a / gain};
}

Biquad Biquad::HighShelf(float hertz, float decibels) {
  const auto [c, a] = Corner(hertz, 0.707f);
  const double gain = std::pow(10, decibels / 40);
  const double root = 2 * std::sqrt(gain) * a;
  return {gain * (gain + 1 + (gain - 1) * c + root), -2 * gain * (gain - 1 + (gain + 1) * c),
          gain * (gain + 1 + (gain - 1) * c - root), gain + 1 - (gain - 1) * c + root,
          2 * (gain - 1 - (gain + 1) * c),           gain + 1 - (gain - 1) * c - root};
}

Biquad Biquad::LoudnessShelf() {
  const double k = std::tan(std::numbers::pi * 1681.974450955533 / Rate);
  const double q = 0.7071752369554196;
  const double high = std::pow(10, 3.999843853973347 / 20);
  const double band = std::pow(high, 0.4996667741545416);
  return {high + band * k / q + k * k, 2 * (k * k - high), high - band * k / q + k * k,
          1 + k / q + k * k,           2 * (k * k - 1),    1 - k / q + k * k};
}

Biquad Biquad::LoudnessHighPass() {
  const double k = std::tan(std::numbers::pi * 38.13547087602444 / Rate);
  const double q = 0.5003270373238773;
  const double whole = 1 + k / q + k * k;
  return {whole, -2 * whole, whole, whole, 2 * (k * k - 1), 1 - k / q + k * k};
}

// A number of filters that is known beforehand stays in the registers.
template <std::size_t... Index>
static void FilterBoth(Stereo& wave, const Biquad* filters, std::index_sequence<Index...>) {
  const Biquad own[] = {filters[Index]...};
  // Starts from silence with each call, so a wave filtered in pieces would not sound the same as
  // one filtered whole.
  Biquad::BothPast past[sizeof...(Index)];
  for (std::size_t i = 0; i < wave.Size(); ++i) {
    Both sample = {wave.Left[i], wave.Right[i]};
    ((sample = own[Index](sample, past[Index])), ...);
    wave.Left[i] = sample[0];
    wave.Right[i] = sample[1];
  }
}

// Works in place: seven filters go as 3, 3 and 1, and an empty list leaves the wave alone.
void Filter(Stereo& wave, const std::vector<Biquad>& filters) {
  std::size_t at = 0;
  for (; at + 3 <= filters.size(); at += 3) {
    FilterBoth(wave, &filters[at], std::make_index_sequence<3>());
  }
  if (filters.size() - at == 2) FilterBoth(wave, &filters[at], std::make_index_sequence<2>());
  if (filters.size() - at == 1) FilterBoth(wave, &filters[at], std::make_index_sequence<1>());
}

}  // namespace Zorvan::Studio::Band
