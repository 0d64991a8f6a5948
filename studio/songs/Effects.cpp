/*
 * Each effect works on the whole wave in place and keeps its state only for the call. Ensemble
 * mixes each side with a copy whose delay wavers, Overdrive scales by the loudest sample before it
 * bends the wave, and Room puts the echoes of eight delay lines in place of the sound.
 */
#include "studio/songs/Effects.h"

#include <algorithm>
#include <array>

namespace Zorvan::Studio::Band {

void Ensemble(Stereo& wave, float depth) {
  constexpr std::size_t mask = 2047;
  const auto drift = [&](Samples& side, float hertz, float phase) {
    std::array<float, mask + 1> past{};
    float delay = 0;
    for (std::size_t i = 0; i < side.size(); ++i) {
      past[i & mask] = side[i];
      if (i % 8 == 0) {
        const double turns = double(hertz) * i / Rate + phase;
        delay = Rate * (0.011f + 0.002f * std::sin(2 * Pi * float(turns - std::floor(turns))));
      }
      // Adding the buffer's length keeps the place positive before it is cut to a whole number.
      // Slot 100 with a delay of 500.25 gives 1647.75: a quarter of slot 1647 and three quarters
      // of slot 1648.
      const float at = static_cast<float>(i & mask) + mask + 1 - delay;
      const auto whole = static_cast<std::size_t>(at);
      const float part = at - whole;
      const float late = past[whole & mask] * (1 - part) + past[(whole + 1) & mask] * part;
      side[i] = side[i] * (1 - depth / 2) + late * depth;
    }
  };
  drift(wave.Left, 0.63f, 0);
  drift(wave.Right, 0.71f, 0.4f);
}

void Overdrive(Stereo& wave, float gain) {
  float loudest = 1e-6f;
  for (const auto* side : {&wave.Left, &wave.Right}) {
    for (const float sample : *side) loudest = std::max(loudest, std::abs(sample));
  }
  gain /= loudest;
  for (auto* side : {&wave.Left, &wave.Right}) {
    for (float& sample : *side) {
      const float x = std::clamp(sample * gain, -3.f, 3.f);
      // Close to tanh. At x = 3 it is 3 * 36 / 108 = 1 with no slope left, so the clamp joins on
      // smoothly.
      sample = x * (27 + x * x) / (27 + 9 * x * x);
    }
  }
}

void Room(Stereo& wave, float seconds) {
  constexpr int lines = 8;
  constexpr std::size_t lengths[lines] = {1201, 1481, 1723, 1973, 2251, 2539, 2879, 3221};
  constexpr std::size_t mask = 4095, before = Rate / 60;
  std::vector<std::array<float, mask + 1>> past(lines);
  float decay[lines], dull[lines] = {};
  for (int line = 0; line < lines; ++line) {
    decay[line] = std::pow(10.f, -3.f * lengths[line] / (seconds * Rate));
  }
  std::array<std::pair<float, float>, before> waiting{};
  for (std::size_t i = 0; i < wave.Size(); ++i) {
    const auto [left, right] = std::exchange(waiting[i % before], {wave.Left[i], wave.Right[i]});
    float out[lines], sum = 0;
    for (int line = 0; line < lines; ++line) {
      const float late = past[line][(i - lengths[line]) & mask];
      dull[line] += (late - dull[line]) * 0.55f;
      out[line] = dull[line] * decay[line];
      sum += out[line];
    }
    for (int line = 0; line < lines; ++line) {
      // Taking off a quarter of the sum spreads each echo over all lines and keeps its power: a
      // lone 1 becomes 0.75 and seven times -0.25, whose squares add up to 1.
      past[line][i & mask] = (line % 2 ? right : left) + out[line] - sum * 2 / lines;
    }
    wave.Left[i] = (out[0] - out[2] + out[4] - out[6]) * 0.5f;
    wave.Right[i] = (out[1] - out[3] + out[5] - out[7]) * 0.5f;
  }
}

}  // namespace Zorvan::Studio::Band
