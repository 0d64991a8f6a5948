/*
 * Adds one tone to a stereo wave: detuned saws, with noise if wanted, under a low pass whose pitch
 * moves from Bright to Dark. Pitch, filter and target loudness are worked out once in 32 samples,
 * and the loudness glides in between. Wide reeds run a filter for either side; narrow ones filter
 * one sum and spread it afterwards.
 */
#include "studio/songs/Blow.h"

#include <algorithm>

namespace Zorvan::Studio::Band {

namespace {

// A saw without the corner that would mirror back from the upper end of the spectrum.
float Saw(float phase, float step) {
  float value = 2 * phase - 1;
  // The jump from 1 to -1 is rounded over one step on both sides and passes through 0: with a step
  // of 0.01, phase 0.995 gives 0.74 instead of 0.99, and 0.005 gives -0.74.
  if (phase < step) {
    const float x = phase / step;
    value -= x + x - x * x - 1;
  } else if (phase > 1 - step) {
    const float x = (phase - 1) / step;
    value -= x * x + x + x + 1;
  }
  return value;
}

// A filter whose pitch may move while it sounds.
class MovingLowPass {
 public:
  void Set(float hertz, float q) {
    // The tangent runs off to infinity at half of Rate, so the pitch stops at 0.42 of it.
    const float g = std::tan(Pi * std::min(hertz, Rate * 0.42f) / Rate);
    _a1 = 1 / (1 + g * (g + 1 / q));
    _a2 = g * _a1;
    _a3 = g * _a2;
  }
  float operator()(float in) {
    const float v3 = in - _s2;
    const float v1 = _a1 * _s1 + _a2 * v3;
    const float v2 = _s2 + _a2 * _s1 + _a3 * v3;
    _s1 = 2 * v1 - _s1;
    _s2 = 2 * v2 - _s2;
    return v2;
  }

 private:
  float _a1 = 0, _a2 = 0, _a3 = 0, _s1 = 0, _s2 = 0;
};

struct SawVoice {
  float Phase, Off;
  Sides Place;
};

std::vector<SawVoice> MakeSaws(const Tone& tone, const Reed& reed, NoiseDice& dice) {
  std::vector<SawVoice> saws;
  for (int saw = 0; saw < reed.Saws; ++saw) {
    const float spread = reed.Saws > 1 ? 2.f * saw / (reed.Saws - 1) - 1 : 0;
    // The lowest and the highest stand on the same side, or that ear would hear a wrong pitch.
    const float off = reed.Saws < 4 ? 0 : saw % 3 ? 0.9f : -0.9f;
    // Four saws get -0.9, 0.9, 0.9 and -0.9; added to the tone's own side that can pass the end,
    // hence the clamp.
    const float side = std::clamp(tone.Side + off, -1.f, 1.f);
    saws.push_back({0.5f + 0.5f * dice(), std::exp2(spread * reed.Detune / 1200), Sides(side)});
  }
  return saws;
}

}  // namespace

void Blow(Stereo& out, const Tone& tone, const Reed& reed, NoiseDice& dice) {
  constexpr int block = 32;
  const Span span(out, tone.At, tone.Seconds + reed.Release);
  std::vector<SawVoice> saws = MakeSaws(tone, reed, dice);
  const bool isWide = reed.Saws >= 4;
  const Sides sides(tone.Side);
  MovingLowPass left, right;
  const auto held = static_cast<std::size_t>(tone.Seconds * Rate);
  const float sway = 5.3f + 0.4f * dice(), swayFrom = 0.5f + 0.5f * dice();
  const float level = tone.Velocity / std::sqrt(float(reed.Saws)) * 0.5f;
  float step = tone.Hertz / Rate, rumble = 0, loud = 0, louder = 0;
  for (std::size_t i = 0; i < span.Count; ++i) {
    if (i % block == 0) {
      const float t = float(i) / Rate;
      const float vibrato = reed.Vibrato * std::clamp((t - 0.25f) * 3, 0.f, 1.f);
      const float cents = vibrato * Sine(sway * t + swayFrom) - reed.Scoop * std::exp(-t / 0.03f) +
                          (tone.IsBent() ? 100 * tone.Off(t) : 0);
      // A glide from 220 to 440 starts at a factor of 0.5 and reaches 0.78 after 0.02 seconds.
      const float glide =
          tone.From > 0 ? std::pow(tone.From / tone.Hertz, std::exp(-t / 0.02f)) : 1;
      step = tone.Hertz * glide * std::exp2(cents / 1200) / Rate;
      const float bright = std::lerp(reed.Dark, reed.Bright, std::exp(-t / reed.Settle));
      const float hertz = tone.Hertz * bright * (0.4f + 0.6f * tone.Velocity);
      left.Set(hertz, 0.8f);
      if (isWide) right.Set(hertz, 0.8f);
      const float rise = std::min(1.f, t / reed.Attack);
      // i - held is unsigned and would wrap round while the note is held, so that case comes
      // first.
      const float fall = i < held ? 1 : std::max(0.f, 1 - float(i - held) / (reed.Release * Rate));
      const float fade = reed.Fade > 0 ? std::exp(-t / reed.Fade) : 1;
      const float wanted = level * rise * rise * (3 - 2 * rise) * fall * fall * fade;
      // Spread over the block, so that loud arrives at wanted 32 samples later without a click.
      louder = (wanted - loud) / block;
    }
    loud += louder;
    float l = 0, r = 0;
    if (reed.Breath > 0) {
      const float noise = dice();
      rumble += (noise - rumble) * 0.12f;
      l = r = (noise - rumble) * reed.Breath;
    }
    for (SawVoice& voice : saws) {
      const float own = step * voice.Off;
      voice.Phase += own;
      voice.Phase -= static_cast<int>(voice.Phase);
      float saw = Saw(voice.Phase, own);
      // With Hollow at 1, taking away the saw half a turn off leaves -1 in the first half and 1 in
      // the second.
      if (reed.Hollow > 0) {
        const float half = voice.Phase < 0.5f ? voice.Phase + 0.5f : voice.Phase - 0.5f;
        saw -= reed.Hollow * Saw(half, own);
      }
      l += isWide ? saw * voice.Place.Left : saw;
      if (isWide) r += saw * voice.Place.Right;
    }
    if (isWide) {
      out.Left[span.First + i] += left(l * loud);
      out.Right[span.First + i] += right(r * loud);
    } else {
      const float sample = left(l * loud);
      out.Left[span.First + i] += sample * sides.Left;
      out.Right[span.First + i] += sample * sides.Right;
    }
  }
}

}  // namespace Zorvan::Studio::Band
