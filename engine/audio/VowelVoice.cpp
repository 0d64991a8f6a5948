/*
 * Shapes one pulse per period and sends it through four resonators in a row, each fed by the one
 * before. Phase, flow and rings carry over between calls, so pitch and formants may change with
 * each sample. The pitch must not be 0, as it is divided by.
 */
#include "engine/audio/VowelVoice.h"

#include <cmath>
#include <numbers>

namespace Zorvan {

VowelVoice::Formants VowelVoice::FormantsOf(Vowel vowel, float smallness) {
  // In the order of Vowel, whose value is the index.
  constexpr Formants all[] = {
      {740, 1220, 2600}, {280, 2250, 3000}, {320, 1150, 2300}, {470, 1900, 2600}, {490, 830, 2600}};
  Formants formants = all[static_cast<int>(vowel)];
  for (float& formant : formants) formant *= smallness;
  return formants;
}

float VowelVoice::Next(float pitch, const Formants& formants) {
  constexpr float pi = std::numbers::pi_v<float>;
  _phase = std::fmod(_phase + pitch / _rate, 1.f);
  // The folds open slowly and snap shut; the lips pass on the change of the flow.
  const float open = _phase / 0.6f;
  const float flow = open < 1 ? open * open * (1 - open) : 0;
  // A period of more samples has smaller steps between them; the factor makes up for it, so that
  // low and high notes are about equally strong.
  float sample = (flow - _lastFlow) * _rate / pitch * 0.06f;
  _lastFlow = flow;
  for (std::size_t i = 0; i < _rings.size(); ++i) {
    const float hertz = i < formants.size() ? formants[i] : formants.back() + 900;
    const float damping = std::exp(-pi * (70.f + 40.f * i) / _rate);
    const float b = 2 * damping * std::cos(2 * pi * hertz / _rate), c = -damping * damping;
    auto& [last, beforeLast] = _rings[i];
    // The first factor lets a steady input through unchanged, whatever the resonance.
    sample = (1 - b - c) * sample + b * last + c * beforeLast;
    beforeLast = last;
    last = sample;
  }
  return sample;
}

}  // namespace Zorvan
