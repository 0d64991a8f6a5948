/*
 * Finds the place of a tone in a recording, lends the buffer it is made in and mixes it into both
 * sides. `Span` cuts tones to the recording, so an instrument makes no more samples than fit, and
 * `Lay` cuts again by the length it is given.
 */
#include "studio/songs/Tone.h"

#include <algorithm>
#include <array>

namespace Zorvan::Studio::Band {

float Tone::Off(float seconds) const {
  constexpr float bendTime = 0.16f, fallTime = 0.22f, depth = 5;
  // A short tone spends at most half its length arriving. With `Bend` 2 it starts 2 semitones low,
  // is 1 low halfway and then reaches its pitch smoothly.
  const float arrived = std::min(1.f, seconds / std::min(bendTime, float(Seconds) * 0.5f));
  const float bent = -Bend * (1 - arrived * arrived * (3 - 2 * arrived));
  const float fallen = std::clamp((seconds - (float(Seconds) - fallTime)) / fallTime, 0.f, 2.f);
  return bent - (Falls ? depth * fallen * fallen : 0);
}

Span::Span(const Stereo& out, double at, double seconds)
    : First(std::min(static_cast<std::size_t>(std::max(0., at) * Rate), out.Size())),
      Count(std::min(static_cast<std::size_t>(seconds * Rate), out.Size() - First)) {}

std::vector<float>& RoomFor(const Span& span) {
  thread_local std::vector<float> room;
  room.resize(span.Count);
  return room;
}

void Lay(Stereo& out, const Tone& tone, const std::vector<float>& sound) {
  const Sides sides(tone.Side);
  const Span span(out, tone.At, double(sound.size()) / Rate);
  float* left = out.Left.data() + span.First;
  float* right = out.Right.data() + span.First;
  if (!tone.IsBent()) {
    for (std::size_t i = 0; i < span.Count; ++i) {
      left[i] += sound[i] * sides.Left;
      right[i] += sound[i] * sides.Right;
    }
    return;
  }
  double at = 0;
  float speed = 1;
  for (std::size_t i = 0; i < span.Count && at + 1 < sound.size(); ++i, at += speed) {
    // An octave down reads at half speed. The speed is worked out only every 32 samples, as `exp2`
    // is slow.
    if (i % 32 == 0) speed = std::exp2(tone.Off(float(i) / Rate) / 12);
    const auto whole = static_cast<std::size_t>(at);
    const float sample = std::lerp(sound[whole], sound[whole + 1], float(at - whole));
    left[i] += sample * sides.Left;
    right[i] += sample * sides.Right;
  }
}

float Sine(float turns) {
  constexpr int size = 2048;
  static const std::array<float, size + 1> table = [] {
    // The extra entry lets the last step interpolate without wrapping.
    std::array<float, size + 1> filled{};
    for (int i = 0; i <= size; ++i) filled[i] = std::sin(2 * Pi * i / size);
    return filled;
  }();
  const float at = (turns - static_cast<int>(turns)) * size;
  const int whole = static_cast<int>(at);
  return table[whole] + (table[whole + 1] - table[whole]) * (at - whole);
}

}  // namespace Zorvan::Studio::Band
