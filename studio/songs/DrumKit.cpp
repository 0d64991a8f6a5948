/*
 * Percussion is synthesised here from decaying sines, filtered noise and unrelated ringing
 * partials, which are added on top of each other into one mono buffer per take. MakeDrum picks the
 * recipe; a recipe starts from zeros, adds its layers and in some cases bends the sum through
 * Drive. TakeOf runs it when a drum is first wanted and keeps the result in the kit, which all
 * songs share. Hit then chooses a take, dulls and damps it, and adds it to the song.
 */
#include "studio/songs/DrumKit.h"

#include <algorithm>

#include "studio/songs/Biquad.h"
#include "studio/songs/FourModes.h"

namespace Zorvan::Studio::Band {

namespace {

// A skin: a sine that falls to its pitch.
void AddSkin(std::vector<float>& drum, float hertz, float bend, float fall, float decay,
             float level) {
  float phase = 0;
  for (std::size_t i = 0; i < drum.size(); ++i) {
    const float t = float(i) / Rate;
    // The phase is summed step by step because the pitch changes; hertz times t would be off while
    // it falls. The machine's kick begins at 46 * 4.4 = 202 Hz and is at about 104 Hz after 28 ms.
    phase += hertz * (1 + bend * std::exp(-t / fall)) / Rate;
    drum[i] += level * Sine(phase) * std::exp(-t / decay) * std::min(1.f, t * 1500);
  }
}

void AddNoise(std::vector<float>& drum, NoiseDice& dice, float lowPass, float highPass,
              float attack, float decay, float level, float late = 0) {
  Biquad low = Biquad::LowPass(lowPass), high = Biquad::HighPass(highPass);
  // A negative `late` would turn into a huge index, hence the floor at zero. If the start lies
  // past the end, nothing is added.
  const auto first = static_cast<std::size_t>(std::max(0.f, late) * Rate);
  for (std::size_t i = first; i < drum.size(); ++i) {
    const float t = float(i - first) / Rate;
    drum[i] += level * low(high(dice())) * std::exp(-t / decay) * std::min(1.f, t / attack);
  }
}

// Metal: many partials that are no multiples of anything, each dying at its own pace.
void AddMetal(std::vector<float>& drum, NoiseDice& dice, float lowest, float highest, int partials,
              float decay, float level) {
  // Rounded up to whole groups of four: 5 partials take two groups, and the three slots left over
  // stay at zero and silent.
  std::vector<FourModes> modes((partials + 3) / 4);
  for (int partial = 0; partial < partials; ++partial) {
    // With throws from -1 to 1 each partial lands somewhere in its own slice of the range, so that
    // they neither clump nor line up. The slices are equal in pitch, not in hertz.
    const float place = (partial + 0.5f + 0.5f * dice()) / partials;
    const float hertz = lowest * std::pow(highest / lowest, place);
    // The top of the range dies about four times as fast as the bottom: 0.3 against 1.3 times
    // `decay`, before chance moves it.
    const float pace = decay * (1.3f - place) * (1 + 0.3f * dice());
    const float loud = level * (1 + 0.5f * dice()) / std::sqrt(float(partials));
    modes[partial / 4].Set(partial % 4, hertz, loud, std::exp(-1 / (pace * Rate)), dice());
  }
  for (std::size_t i = 0; i < drum.size(); ++i) {
    Four sum{};
    for (FourModes& four : modes) sum += four.Next();
    // The modes start anywhere in their swing, so without these 40 samples of fade-in the sound
    // would begin with a click.
    drum[i] += SumOf(sum) * std::min(1.f, i / 40.f);
  }
}

void Drive(std::vector<float>& drum, float gain) {
  for (float& sample : drum) sample = std::tanh(gain * sample);
}

using DrumSound = std::vector<float>;

DrumSound Silence(float seconds) {
  return DrumSound(static_cast<std::size_t>(seconds * Rate));
}

DrumSound MakeKick(bool isMachine, float off, NoiseDice& dice) {
  DrumSound kick = Silence(isMachine ? 0.7f : 0.45f);
  if (isMachine) {
    // `off` is left out here: the machine's kick keeps its pitch in all takes, which differ only
    // in their noise.
    AddSkin(kick, 46, 3.4f, 0.028f, 0.2f, 1.1f);
    AddNoise(kick, dice, 7000, 2500, 0.0002f, 0.003f, 0.6f);
  } else {
    AddSkin(kick, 51 * off, 2.6f, 0.022f, 0.13f, 1.1f);
    AddSkin(kick, 96 * off, 1.5f, 0.012f, 0.05f, 0.35f);
    AddNoise(kick, dice, 5500, 1200, 0.0004f, 0.006f, 0.9f);
  }
  Drive(kick, isMachine ? 1.8f : 1.4f);
  return kick;
}

DrumSound MakeSnare(bool isMachine, float off, NoiseDice& dice) {
  DrumSound snare = Silence(0.4f);
  if (isMachine) {
    AddSkin(snare, 205 * off, 0.8f, 0.012f, 0.05f, 0.5f);
    AddNoise(snare, dice, 13'000, 1400, 0.0004f, 0.07f, 0.8f);
    Drive(snare, 1.5f);
  } else {
    AddSkin(snare, 188 * off, 0.5f, 0.015f, 0.07f, 0.55f);
    AddSkin(snare, 331 * off, 0.3f, 0.010f, 0.04f, 0.3f);
    AddNoise(snare, dice, 11'000, 1700, 0.0006f, 0.085f, 0.75f);
    AddNoise(snare, dice, 15'000, 4000, 0.0003f, 0.012f, 0.8f);
  }
  return snare;
}

// Several hands.
DrumSound MakeClap(NoiseDice& dice) {
  DrumSound clap = Silence(0.35f);
  // Three short bursts, each shifted a little by chance so that no two claps match; the longer
  // tail follows from 30 ms on.
  for (const float late : {0.001f, 0.012f, 0.022f}) {
    AddNoise(clap, dice, 9000, 900, 0.0003f, 0.006f, 0.6f, late + 0.001f * dice());
  }
  AddNoise(clap, dice, 8000, 1000, 0.0005f, 0.07f, 0.6f, 0.03f);
  return clap;
}

DrumSound MakeTom(float hertz, float decay, NoiseDice& dice) {
  DrumSound tom = Silence(0.7f);
  AddSkin(tom, hertz, 0.3f, 0.03f, decay, 0.6f);
  AddSkin(tom, hertz * 1.59f, 0.2f, 0.02f, decay * 0.5f, 0.3f);
  AddNoise(tom, dice, 6000, 900, 0.0005f, 0.018f, 0.5f);
  return tom;
}

DrumSound MakeConga(float hertz, float decay, NoiseDice& dice) {
  DrumSound conga = Silence(0.4f);
  AddSkin(conga, hertz, 0.12f, 0.012f, decay, 0.7f);
  AddSkin(conga, hertz * 2.3f, 0.05f, 0.01f, decay * 0.3f, 0.25f);
  AddNoise(conga, dice, 5000, 700, 0.0003f, 0.006f, 0.6f);
  return conga;
}

DrumSound MakeCymbal(Drum drum, NoiseDice& dice) {
  switch (drum) {
    case Drum::Hat: {
      DrumSound hat = Silence(0.12f);
      AddMetal(hat, dice, 5200, 14'500, 24, 0.03f, 0.4f);
      AddNoise(hat, dice, 16'000, 7500, 0.0004f, 0.024f, 0.7f);
      return hat;
    }
    case Drum::OpenHat: {
      DrumSound open = Silence(0.6f);
      AddMetal(open, dice, 4600, 14'500, 40, 0.22f, 0.4f);
      AddNoise(open, dice, 16'000, 7000, 0.0006f, 0.16f, 0.45f);
      return open;
    }
    case Drum::Ride: {
      DrumSound ride = Silence(1.4f);
      AddMetal(ride, dice, 2600, 13'000, 40, 0.5f, 0.35f);
      AddMetal(ride, dice, 4100, 9000, 5, 0.12f, 0.4f);
      AddNoise(ride, dice, 14'000, 6000, 0.0003f, 0.02f, 0.5f);
      return ride;
    }
    // MakeDrum sends only the four metal drums here, so this is the crash.
    default: {
      DrumSound crash = Silence(2.6f);
      AddMetal(crash, dice, 900, 14'000, 70, 0.75f, 0.5f);
      AddNoise(crash, dice, 15'000, 3500, 0.002f, 0.5f, 0.3f);
      return crash;
    }
  }
}

DrumSound MakeSmallOne(Drum drum, float off, NoiseDice& dice) {
  DrumSound sound = Silence(0.35f);
  switch (drum) {
    case Drum::Rim:
      AddSkin(sound, 480 * off, 0.2f, 0.004f, 0.022f, 0.6f);
      AddSkin(sound, 1720 * off, 0.1f, 0.003f, 0.012f, 0.5f);
      AddNoise(sound, dice, 9000, 2500, 0.0003f, 0.005f, 0.7f);
      break;
    case Drum::Shaker:
      // The swell lasts nearly as long as the fade, so the noise peaks only after 22 ms, at about
      // 0.46 of its level.
      AddNoise(sound, dice, 13'000, 5200, 0.022f, 0.028f, 0.7f);
      break;
    case Drum::Tambourine:
      AddMetal(sound, dice, 6200, 13'500, 20, 0.1f, 0.5f);
      AddNoise(sound, dice, 14'000, 6500, 0.003f, 0.035f, 0.5f);
      break;
    case Drum::Brush:
      AddNoise(sound, dice, 14'000, 1500, 0.012f, 0.07f, 0.7f);
      AddSkin(sound, 196 * off, 0.2f, 0.02f, 0.05f, 0.16f);
      break;
    default:
      AddSkin(sound, 840 * off, 0.05f, 0.003f, 0.028f, 0.8f);
      AddSkin(sound, 2150 * off, 0.05f, 0.002f, 0.01f, 0.3f);
  }
  return sound;
}

DrumSound MakeTaiko(float off, NoiseDice& dice) {
  DrumSound taiko = Silence(1.3f);
  AddSkin(taiko, 68 * off, 0.5f, 0.04f, 0.32f, 1);
  AddSkin(taiko, 109 * off, 0.3f, 0.03f, 0.18f, 0.5f);
  AddNoise(taiko, dice, 3500, 300, 0.0008f, 0.03f, 0.8f);
  Drive(taiko, 1.2f);
  return taiko;
}

DrumSound MakeDrum(Drum drum, bool isMachine, NoiseDice& dice) {
  // Detunes the whole drum by up to 1.2%, so that its skins keep their ratios to each other.
  const float off = 1 + 0.012f * dice();
  switch (drum) {
    case Drum::Kick:
      return MakeKick(isMachine, off, dice);
    case Drum::Snare:
      return MakeSnare(isMachine, off, dice);
    case Drum::Clap:
      return MakeClap(dice);
    case Drum::HighTom:
      return MakeTom(168 * off, 0.13f, dice);
    case Drum::MidTom:
      return MakeTom(124 * off, 0.14f, dice);
    case Drum::LowTom:
      return MakeTom(88 * off, 0.16f, dice);
    case Drum::HighConga:
      return MakeConga(262 * off, 0.07f, dice);
    case Drum::LowConga:
      return MakeConga(188 * off, 0.1f, dice);
    case Drum::Taiko:
      return MakeTaiko(off, dice);
    case Drum::Hat:
    case Drum::OpenHat:
    case Drum::Ride:
    case Drum::Crash:
      return MakeCymbal(drum, dice);
    default:
      return MakeSmallOne(drum, off, dice);
  }
}

}  // namespace

const DrumKit& DrumKit::Named(const std::string& name) {
  // Any name but "machine" gives the acoustic kit, without an error. Both kits start out empty and
  // cost little until they are hit.
  static const DrumKit acoustic(false), machine(true);
  return name == "machine" ? machine : acoustic;
}

const std::vector<float>& DrumKit::TakeOf(Drum drum, int take) const {
  Recorded& recorded = _recorded[static_cast<int>(drum)];
  // Other threads that want the same drum wait here until its takes are done. Each drum has its
  // own flag, so the others are not held up.
  std::call_once(recorded.Once, [&] {
    // Seeded from the drum alone, so that its takes are the same in every run, whichever drum is
    // hit first. One dice for all four makes them differ.
    NoiseDice dice(static_cast<std::uint32_t>(drum) + 7);
    for (auto& sound : recorded.Takes) sound = MakeDrum(drum, _isMachine, dice);
  });
  return recorded.Takes[take];
}

void DrumKit::Hit(Stereo& out, Drum drum, const Tone& tone, NoiseDice& dice) const {
  // The factor is 1.99 and not 2, so that a throw of exactly 1 gives 3.98 and thus the last take,
  // 3.
  const std::vector<float>& take = TakeOf(drum, static_cast<int>((dice() + 1) * 1.99f));
  const Span span(out, tone.At, double(take.size()) / Rate);
  const Sides sides(tone.Side);
  const auto held = static_cast<std::size_t>(std::max(0.02, tone.Seconds) * Rate);
  const float damp = std::exp(-1 / (0.012f * Rate));
  // What is hit softly is duller, too.
  const float open = 0.25f + 0.75f * tone.Velocity;
  float level = tone.Velocity, dull = 0;
  // After `held` the level falls to 1/e in 12 ms, so a full hit is below 1e-5 and done about 140
  // ms later.
  for (std::size_t i = 0; i < span.Count && level > 1e-5f; ++i) {
    if (i > held) level *= damp;
    // A one-pole low-pass: at velocity 1 `open` is 1 and the take passes unchanged, at 0.2 it is
    // 0.4 and the highs are smoothed away.
    dull += (take[i] - dull) * open;
    // The last 300 samples fade out, so that a take that still rings does not break off.
    const float sample = dull * level * std::min(1.f, (take.size() - i) / 300.f);
    out.Left[span.First + i] += sample * sides.Left;
    out.Right[span.First + i] += sample * sides.Right;
  }
}

}  // namespace Zorvan::Studio::Band
