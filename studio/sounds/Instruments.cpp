/*
 * Turns pitches, noise and strings of vowels into Sounds: a length in seconds with a function that
 * gives the sample at a moment. Tuned instruments are lists of overtones, which Voiced sums afresh
 * for the moment asked. Noise and Babble build each sample on the ones before it, so they compute
 * the whole in advance and let Recorded play it back.
 */
#include "studio/sounds/Instruments.h"

#include <cmath>
#include <memory>
#include <numbers>
#include <random>

#include "engine/audio/VowelVoice.h"
#include "engine/text/Ascii.h"

namespace Zorvan::Studio {

namespace {

constexpr float Pi = std::numbers::pi_v<float>;

// Whole turns are dropped while the phase is still a double; a float would lose the fraction as
// turns add up.
float Sine(double turns) {
  return std::sin(2 * Pi * static_cast<float>(turns - std::floor(turns)));
}

struct Overtone {
  float Ratio, Level, Decay;
};

// `attack` and `release` are seconds; each overtone dies away at its own pace.
Sound Voiced(float hertz, float held, float attack, float release, std::vector<Overtone> tones) {
  // Overtones near half the rate and above are left out, as they would fold back into false lower
  // tones.
  std::erase_if(tones,
                [&](const Overtone& tone) { return tone.Ratio * hertz > Track::Rate * 0.45f; });
  return {held + release, [=](float t) {
            float sum = 0;
            for (const Overtone& tone : tones) {
              sum += tone.Level * std::exp(-tone.Decay * t) * Sine(double(hertz) * tone.Ratio * t);
            }
            // The release falls as a square: halfway through, left is 0.5 and the level 0.25.
            // Attack and release are divisors, so neither may be zero.
            const float left = std::min(1.f, (held + release - t) / release);
            return sum * std::min(1.f, t / attack) * left * left;
          }};
}

// Copies of the Sound share one block of samples; a moment past the end gets the last of them.
Sound Recorded(std::vector<float> samples) {
  const auto kept = std::make_shared<const std::vector<float>>(std::move(samples));
  return {static_cast<float>(kept->size()) / Track::Rate, [kept](float t) {
            return (*kept)[std::min<std::size_t>(std::lround(t * Track::Rate), kept->size() - 1)];
          }};
}

}  // namespace

float Hertz(std::string_view note) {
  // Octaves begin at C, so C to G lie below the A of their octave. C5 is 9 steps down and one
  // octave up: 440 * 2^(1 - 9/12), about 523 Hz. The octave is one digit, the last character.
  constexpr int stepsFromA[] = {0, 2, -9, -7, -5, -4, -2};
  const int steps = stepsFromA[note[0] - 'A'] + (note[1] == '#') - (note[1] == 'b');
  return 440 * std::exp2(note.back() - '4' + steps / 12.f);
}

Sound Piano(float hertz, float seconds) {
  return Voiced(hertz, seconds, 0.004f, 0.5f,
                {{1, 0.6f, 1.2f},
                 {1.002f, 0.3f, 0.9f},
                 {2.002f, 0.35f, 2},
                 {3.006f, 0.14f, 3.2f},
                 {4.012f, 0.07f, 5},
                 {5.02f, 0.03f, 7}});
}

Sound SoftKeys(float hertz, float seconds) {
  return Voiced(hertz, seconds, 0.006f, 0.35f,
                {{1, 0.9f, 1.1f}, {2, 0.2f, 2.5f}, {3, 0.05f, 4}, {7.1f, 0.04f, 22}});
}

// The held time is ignored, as in Bell and MusicBox, but stays in the signature to fit Instrument.
Sound Marimba(float hertz, float) {
  return Voiced(hertz, 0.4f, 0.002f, 0.4f, {{1, 1, 6}, {3.93f, 0.25f, 22}, {9.4f, 0.05f, 60}});
}

Sound Bell(float hertz, float) {
  return Voiced(hertz, 1, 0.002f, 1.6f,
                {{1, 0.8f, 1.7f}, {2, 0.25f, 2.6f}, {2.76f, 0.16f, 4}, {5.4f, 0.06f, 9}});
}

Sound MusicBox(float hertz, float) {
  return Voiced(hertz, 0.8f, 0.001f, 1, {{1, 0.9f, 2.6f}, {2, 0.08f, 5}, {6.27f, 0.12f, 14}});
}

Sound Guitar(float hertz, float seconds) {
  return Voiced(
      hertz, seconds, 0.003f, 0.3f,
      {{1, 0.7f, 2.2f}, {2, 0.45f, 3.6f}, {3, 0.25f, 5.5f}, {4, 0.1f, 8}, {6, 0.05f, 14}});
}

Sound Flute(float hertz, float seconds) {
  const Sound steady = Voiced(hertz, seconds * 0.92f, 0.05f, 0.12f,
                              {{1, 0.7f, 0.2f}, {2, 0.14f, 0.5f}, {3, 0.05f, 1}});
  // The breath begins to tremble on a long note.
  return {steady.Seconds, [steady](float t) {
            // Shifting the moment to and fro bends the pitch; the shift reaches its full 0.13
            // milliseconds after 0.6 seconds.
            return steady.At(t + std::min(t, 0.6f) * 0.00022f * Sine(5.2 * t));
          }};
}

Sound Strings(float hertz, float seconds) {
  return Voiced(hertz, seconds, 0.7f, 1.1f,
                {{0.998f, 0.35f, 0}, {1.003f, 0.3f, 0}, {2.004f, 0.13f, 0}, {2.994f, 0.06f, 0}});
}

Sound Bass(float hertz, float seconds) {
  return Voiced(hertz, seconds * 0.9f, 0.008f, 0.12f,
                {{1, 0.8f, 1.4f}, {2, 0.4f, 3}, {3, 0.12f, 6}});
}

Sound Glide(float fromHertz, float toHertz, float seconds) {
  return {seconds, [=](float t) {
            const float part = t / seconds;
            // The turns so far are time times mean pitch, hence half of part: 130 to 20 Hz in 0.2
            // seconds makes 0.2 * 75 = 15 turns.
            return Sine(t * std::lerp(fromHertz, toHertz, part / 2)) * std::min(1.f, t / 0.004f) *
                   (1 - part) * (1 - part);
          }};
}

Sound Noise(float fromHertz, float toHertz, float seconds, float (*shape)(float), int seed) {
  // This generator takes seed 0 for 1, so without the addition those two would sound the same.
  std::minstd_rand chance(seed + 1);
  std::vector<float> samples(static_cast<std::size_t>(seconds * Track::Rate));
  float low = 0, band = 0;
  for (std::size_t i = 0; i < samples.size(); ++i) {
    const float part = static_cast<float>(i) / samples.size();
    const float tuning = 2 * std::sin(Pi * std::lerp(fromHertz, toHertz, part) / Track::Rate);
    low += tuning * band;
    band += tuning * (static_cast<float>(chance()) / 0x1p30f - 1 - low - 0.8f * band);
    samples[i] = band * shape(part) * 0.6f / std::sqrt(tuning);
  }
  return Recorded(std::move(samples));
}

float Burst(float part) {
  return std::exp(-6 * part) * (1 - part);
}
float Swell(float part) {
  return std::sin(Pi * part);
}

Sound Kick() {
  return Glide(130, 20, 0.2f);
}
Sound Shaker(int seed) {
  return Noise(5500, 5000, 0.09f, Burst, seed);
}
Sound Clap(int seed) {
  return Noise(1500, 1100, 0.14f, Burst, seed);
}

Sound Babble(std::string_view syllables, float hertz, float secondsEach) {
  const std::size_t length = secondsEach * Track::Rate;
  VowelVoice voice(Track::Rate);
  VowelVoice::Formants mouth = VowelVoice::FormantsOf(Vowel::U, 1.3f);
  std::vector<float> samples;
  float pitch = hertz;
  for (const char& letter : syllables) {
    // The position found here is cast to Vowel, so the letters must stand in the order of that
    // enum.
    const std::size_t vowel = std::string_view("aiueo").find(Ascii::Lower({&letter, 1}));
    if (vowel == std::string_view::npos) {
      samples.resize(samples.size() + length);
      continue;
    }
    const auto shape = VowelVoice::FormantsOf(static_cast<Vowel>(vowel), 1.3f);
    const float tune = hertz * (letter < 'a' ? 1.26f : 1);
    for (std::size_t i = 0; i < length; ++i) {
      // Mouth and pitch creep towards their targets and carry over from letter to letter, so that
      // syllables flow into each other without a jump.
      for (std::size_t k = 0; k < mouth.size(); ++k) mouth[k] += (shape[k] - mouth[k]) * 0.002f;
      pitch += (tune - pitch) * 0.001f;
      samples.push_back(voice.Next(pitch, mouth) * std::sqrt(std::abs(Swell(float(i) / length))));
    }
  }
  return Recorded(std::move(samples));
}

}  // namespace Zorvan::Studio
