/*
 * Makes the sound of one struck note and adds it to a recording. `Strike` sums the dying sine
 * modes of a body's table, while `ElectricPiano` bends the phase of one sine with another. Both
 * take their buffer from `RoomFor`, write each sample of it and hand it to `Lay`, which places it
 * left or right and bends it. The buffer is shared by all tones on a thread, so one tone has to be
 * laid before the next asks for room.
 */
#include "studio/songs/Strike.h"

#include <algorithm>
#include <array>

#include "studio/songs/FourModes.h"

namespace Zorvan::Studio::Band {

namespace {

// Two strings a note, a little apart, so that it beats and dies in two stages.
constexpr Mode PianoModes[] = {
    {1, 1, 5},          {1.0006f, 0.6f, 9}, {2, 0.62f, 4.2f},   {2.0011f, 0.35f, 7.5f},
    {3, 0.4f, 3.4f},    {3.0016f, 0.2f, 6}, {4, 0.27f, 2.8f},   {4.002f, 0.12f, 4.5f},
    {5, 0.19f, 2.3f},   {6, 0.13f, 2},      {7, 0.07f, 1.7f},   {8, 0.08f, 1.5f},
    {9, 0.06f, 1.3f},   {10, 0.05f, 1.1f},  {11, 0.035f, 1},    {12, 0.03f, 0.9f},
    {13, 0.024f, 0.8f}, {14, 0.02f, 0.7f},  {16, 0.014f, 0.6f}, {18, 0.01f, 0.5f}};
constexpr Mode VibraphoneModes[] = {
    {1, 1, 5}, {4, 0.28f, 1.6f}, {10.2f, 0.1f, 0.35f}, {2, 0.04f, 2}};
constexpr Mode MarimbaModes[] = {
    {1, 1, 1.1f}, {3.93f, 0.32f, 0.4f}, {9.4f, 0.14f, 0.14f}, {16.2f, 0.05f, 0.07f}};
constexpr Mode MusicBoxModes[] = {
    {1, 1, 2.6f}, {2.002f, 0.1f, 1.4f}, {6.27f, 0.24f, 0.7f}, {12.1f, 0.07f, 0.3f}};
constexpr Mode CelestaModes[] = {
    {1, 1, 2.2f}, {2.76f, 0.14f, 1}, {5.4f, 0.16f, 0.5f}, {8.9f, 0.06f, 0.25f}};
constexpr Mode KalimbaModes[] = {
    {1, 1, 1.5f}, {5.42f, 0.2f, 0.3f}, {2.01f, 0.08f, 0.8f}, {11.2f, 0.07f, 0.12f}};

}  // namespace

// The numbers follow the order of the fields in `StruckBody`. `Damped` must be above 0, as
// `Strike` divides by it.
const StruckBody Piano{PianoModes, 0.00035f, 0.5f, 0.16f, 0.25f};
const StruckBody Vibraphone{VibraphoneModes, 0, 0.5f, 0.9f, 0.05f, 0.3f};
const StruckBody Marimba{MarimbaModes, 0, 0.5f, 0.9f, 0.12f};
const StruckBody MusicBox{MusicBoxModes, 0, 0.8f, 2.5f, 0.05f};
const StruckBody Celesta{CelestaModes, 0, 0.6f, 0.8f, 0.05f};
const StruckBody Kalimba{KalimbaModes, 0, 0.6f, 1.2f, 0.1f};

void Strike(Stereo& out, const Tone& tone, const StruckBody& body, NoiseDice& dice) {
  // Five groups of four hold 20 modes, which is just what the piano's table has. A longer table
  // needs more groups, or `Set` is called beyond the array.
  constexpr std::size_t most = 5;
  std::array<FourModes, most> groups;
  std::size_t count = 0;
  // Low notes ring longer: 110 Hz gives 2, 440 Hz gives 1. The limits are reached near 91 Hz and
  // at 2750 Hz.
  const float low = std::clamp(std::sqrt(440 / tone.Hertz), 0.4f, 2.2f);
  float longest = 0;
  for (const Mode& mode : body.Modes) {
    // Stiff strings sound sharp in their upper modes: for the piano, ratio 10 gives the root of
    // 1.035, so it sounds at about 10.17 times the pitch.
    const float stretch = std::sqrt(1 + body.Stiffness * mode.Ratio * mode.Ratio);
    const float hertz = tone.Hertz * mode.Ratio * stretch;
    // Modes above 19,200 Hz are left out, well before half the sample rate, where they would fold
    // back as false tones. `count` stays as it is, so the groups have no gaps.
    if (hertz > Rate * 0.4f) continue;
    // What is struck softly is duller, too.
    const float bite = std::lerp(tone.Velocity, 1.f, body.Hardness);
    // The exponent is 0 at the pitch itself and grows with each octave above it. At velocity 0.5
    // and hardness 0.5, `bite` is 0.75, so a mode two octaves up keeps 0.75 cubed, about 0.42 of
    // its level.
    const float level = mode.Level * std::pow(bite, std::log2(mode.Ratio) * 1.5f);
    const float ring = mode.Ring * low;
    // The factor for one sample that brings a mode down by 60 dB in `ring` seconds.
    const float keep = std::pow(10.f, -3 / (ring * Rate));
    groups[count / 4].Set(count % 4, hertz, level, keep, 0.01f * dice());
    longest = std::max(longest, ring);
    ++count;
  }
  // Stops at 0.8 of the longest ring, where that mode is 48 dB down, or earlier if the note is let
  // go and damped.
  const double seconds = std::min<double>(tone.Seconds + body.Damped, longest * 0.8);
  std::vector<float>& sound = RoomFor(Span(out, tone.At, seconds));
  const auto held = static_cast<std::size_t>(tone.Seconds * Rate);
  const float damp = std::pow(10.f, -3 / (body.Damped * Rate));
  float level = tone.Velocity * 0.5f, knock = body.Knock * tone.Velocity, dull = 0;
  for (std::size_t i = 0; i < sound.size(); ++i) {
    Four sum{};
    for (std::size_t group = 0; group * 4 < count; ++group) sum += groups[group].Next();
    if (i > held) level *= damp;
    sound[i] = SumOf(sum) * level;
    // For the first 1920 samples the hammer's noise, smoothed by `dull`, lies over the modes,
    // which fade in over 40 samples so that they don't click. By the end `knock` has shrunk to
    // about 0.003 of its start.
    if (i < Rate / 25) {
      dull += (dice() - dull) * 0.12f;
      sound[i] = sound[i] * std::min(1.f, i / 40.f) + dull * knock;
      knock *= 0.997f;
    }
  }
  // Fades the last 600 samples down to zero, or the sound would end in a click.
  const std::size_t fall = std::min<std::size_t>(600, sound.size());
  for (std::size_t i = 0; i < fall; ++i) sound[sound.size() - 1 - i] *= i / 600.f;
  if (body.Tremble > 0) {
    for (std::size_t i = 0; i < sound.size(); ++i) {
      // Counted from the start of the recording, not of the note, so that all notes swing together
      // as if on one motor.
      const float swing = Sine(5.1f * float(tone.At + double(i) / Rate));
      sound[i] *= 1 - body.Tremble * (0.5f + 0.5f * swing);
    }
  }
  Lay(out, tone, sound);
}

void ElectricPiano(Stereo& out, const Tone& tone) {
  std::vector<float>& sound = RoomFor(Span(out, tone.At, std::min(tone.Seconds + 0.18, 6.0)));
  const float step = tone.Hertz / Rate;
  const float low = std::min(1.f, 400 / tone.Hertz);
  const float keep = std::exp(-1 / ((0.7f + 1.4f * low) * Rate));
  const float ping = std::exp(-1 / (0.07f * Rate));
  const float mellow = std::exp(-1 / (0.5f * Rate));
  const auto held = static_cast<std::size_t>(tone.Seconds * Rate);
  const float damp = std::exp(-1 / (0.035f * Rate));
  float body = tone.Velocity, tine = tone.Velocity * tone.Velocity * 0.4f;
  // `Sine` counts in turns, hence the division by 2 Pi. The velocity is squared, so a soft note
  // loses its bark faster than its loudness.
  float bark = (0.25f + 1.2f * tone.Velocity * tone.Velocity) * (0.4f + 0.6f * low) / (2 * Pi);
  float phase = 0, high = 0;
  for (std::size_t i = 0; i < sound.size(); ++i) {
    // The added whole turn changes nothing in the sound but keeps the argument from going
    // negative, which `Sine` doesn't allow; `bark` stays below a quarter turn for velocities up to
    // 1.
    const float sample = body * Sine(phase + 1 + bark * Sine(phase)) + tine * Sine(high) +
                         0.3f * body * bark * Sine(phase * 2);
    sound[i] = sample * std::min({1.f, i / 60.f, (sound.size() - i) / 200.f});
    // Only the fraction of the turn is kept, so that a long note doesn't lose precision.
    phase += step, phase -= static_cast<int>(phase);
    high += step * 11.03f, high -= static_cast<int>(high);
    body *= i < held ? keep : damp;
    tine *= ping;
    bark *= mellow;
  }
  Lay(out, tone, sound);
}

}  // namespace Zorvan::Studio::Band
