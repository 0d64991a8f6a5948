/*
 * Makes .7 seconds of sound from noise and a falling tone, and writes it as a WAV file.
 */
#include <cmath>
#include <numbers>

#include "engine/audio/AudioCodec.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

// A crack, the thump of the tube, and paper that rustles down.
const Commission popperSound("se/popper", [](Work& work) {
  constexpr int Rate = 48000;
  std::vector<float> samples(Rate * 0.7);
  float rustle = 0;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const float t = static_cast<float>(i) / Rate;
    const float noise = work.Roll(-1, 1);
    // Counts turns, not hertz: its slope is 170 + 360 * exp(-60 t), so the tone falls from 530 Hz
    // towards 170.
    const float turns = 170 * t + 6 * (1 - std::exp(-t * 60));
    rustle = work.Roll.OneIn(700) ? work.Roll(0.3f, 1) : rustle * 0.992f;
    // The shares add up to .9, so the sum stays within -1 and 1.
    samples[i] = 0.45f * noise * std::exp(-t * 70) +
                 0.35f * std::sin(2 * std::numbers::pi_v<float> * turns) * std::exp(-t * 38) +
                 0.1f * noise * rustle * (1 - static_cast<float>(i) / samples.size());
  }
  work.Write("Basics/se/0027_SE_Cracker.wav", EncodeWav(samples, 1, Rate));
});

}  // namespace
}  // namespace Zorvan::Studio
