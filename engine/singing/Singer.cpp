/*
 * Turns the notes of a song into samples. Sing has CurvesOf draw the whole song as a row of
 * moments and then passes them in order to one Mouth, which adds a short stretch of sound for
 * each. The Mouth carries its filters and the last moment from call to call, so moments cannot be
 * skipped, swapped or shared between two singers. SingTogether runs Sing once per person with
 * altered voices and notes and adds up the results.
 */
#include "engine/singing/Singer.h"

#include <array>
#include <cmath>
#include <numbers>

#include "engine/singing/Folds.h"
#include "engine/singing/Resonance.h"
#include "engine/singing/SungCurves.h"

namespace Zorvan {

namespace {

// Folds, nose, eight resonances in a row, and the hiss of consonants beside them.
class Mouth {
 public:
  // The seed differs from the one behind the curves, so that the noise does not repeat the chance
  // in the pitch.
  explicit Mouth(const SingingVoice& voice)
      : _voice(voice), _dice(voice.Seed + 1), _folds(_voice, _dice) {
    _top.Tune(7500, 5000);
    // Has the same width as `_nostrils` in Shape. When both also stand at ClosedNose, Swallow
    // exactly undoes Next and the nose is not heard.
    _nose.Tune(ClosedNose, 100);
  }

  // The filters are tuned once per moment, but the levels glide from the last moment to this one,
  // as steps in them would click. The division has to leave no rest, or the sound would run ahead
  // of the notes.
  void Sing(const SungMoment& now, std::vector<float>& sound) {
    constexpr int samples = SingerRate / MomentsPerSecond;
    const float hertz = 440 * std::exp2((now[SungMoment::Pitch] - 69) / 12);
    ChooseRegister(now);
    Shape(now, hertz);
    for (int i = 0; i < samples; ++i) {
      const float along = static_cast<float>(i) / samples;
      const auto level = [&](SungMoment::Track track) {
        return std::lerp(_last[track], now[track], along);
      };
      // A low-pass of one pole that takes the edge off the folds.
      _dull += _dulling * (_folds.Next(hertz / SingerRate) - _dull);
      const float white = _dice(), loud = level(SungMoment::Loud);
      const float voiced = level(SungMoment::Voice) * loud;
      const float breath = voiced * _air + level(SungMoment::Breath) * 0.1f;
      const float throat = _dull * voiced + white * _folds.Openness() * breath;
      const float mouthful = _nostrils.Swallow(_nose.Next(throat));
      float sample = mouthful;
      for (Resonance& resonance : _resonances) sample = resonance.Next(sample);
      // Above 5 kHz a mouth is no simple tube; its many small resonances count as one wide one.
      sample += _top.Next(mouthful * now[SungMoment::Ring]) * _voice.Sparkle;
      // The last moment counts too: when the level has just dropped to 0, the hiss still fades out
      // through these samples.
      if (now[SungMoment::HissLevel] > 0 || _last[SungMoment::HissLevel] > 0) {
        // In a voiced consonant such as Z the folds chop the hiss, letting 0.3 of it through while
        // they are closed.
        const float noise = white * level(SungMoment::HissLevel) *
                            (now[SungMoment::Voice] > 0.1f ? _folds.Openness() : 1);
        const float share = now[SungMoment::HissShare2];
        sample += 0.35f * (_hiss.Next(noise) * (1 - share) + _hiss2.Next(noise) * share);
      }
      sound.push_back(sample * 0.2f);
    }
    _last = now;
  }

 private:
  // The head voice is softer and has more air; whoever sings louder sings brighter.
  void ChooseRegister(const SungMoment& now) {
    // Crosses over within five semitones: with a Break of 71, `above` is 0 at 68.5, a half at 71
    // and 1 at 73.5.
    const float above = std::clamp((now[SungMoment::Pitch] - _voice.Break) / 5 + 0.5f, 0.f, 1.f);
    const float head = above * above * (3 - 2 * above);
    // Effort is in decibels; 4 more of them raise the edge by 2^0.48, about 1.4 times.
    const float edge =
        _voice.Edge * std::exp2(now[SungMoment::Effort] * 0.12f) * std::lerp(1.f, 0.6f, head);
    // The share of the way that the low-pass goes in one sample: about 0.32 for an edge of 3000
    // Hz.
    _dulling = 1 - std::exp(-2 * std::numbers::pi_v<float> * edge / SingerRate);
    _air = _voice.Air + 0.04f * head;
    _folds.Open(std::min(0.85f, _voice.Open + 0.12f * head));
  }

  void Shape(const SungMoment& now, float hertz) {
    // A singer lifts the first resonance with the pitch, and without voice the folds damp it.
    const float damp = 1 + 1.5f * std::max(0.f, 1 - now[SungMoment::Voice] * 1.5f);
    // Full for vowels, whose Ring is 1, and absent for consonants, whose Ring is 0. At 880 Hz the
    // first resonance does not go below 906 Hz, so that the fundamental does not rise past it.
    const float lifted = hertz * 1.03f * std::min(1.f, now[SungMoment::Ring] * 2);
    const float first = std::max(now[SungMoment::F1] * _voice.Mouth, lifted);
    // Comes after `first`, as a lifted first resonance pushes the second up ahead of it.
    const float second = std::max(now[SungMoment::F2] * _voice.Mouth, first * FormantsApart);
    const bool isNasal = now[SungMoment::Nose] > ClosedNose + 50;
    _resonances[0].Tune(first, FormantWidths[0] * damp);
    _resonances[1].Tune(second, FormantWidths[1] * (isNasal ? 2 : damp));
    _resonances[2].Tune(now[SungMoment::F3] * _voice.Mouth, FormantWidths[2]);
    for (int i = 3; i < std::ssize(_resonances); ++i) {
      _resonances[i].Tune(HigherFormant(i, now[SungMoment::Ring], _voice), FormantWidths[i]);
    }
    _nostrils.Tune(now[SungMoment::Nose], 100);
    // Without hiss the bands keep their tuning, which the fade in Sing still needs. They follow
    // the size of the mouth half as far: 1.16 gives 1.08.
    if (now[SungMoment::HissLevel] > 0) {
      const float smallness = 1 + (_voice.Mouth - 1) * 0.5f;
      _hiss.Tune(now[SungMoment::HissHertz] * smallness, now[SungMoment::HissWidth]);
      _hiss2.Tune(now[SungMoment::HissHertz2] * smallness, now[SungMoment::HissWidth2]);
    }
  }

  // The folds refer to this copy and to `_dice`, so both stand before them, and a copied Mouth
  // would still point into the first one.
  const SingingVoice _voice;
  SingerDice _dice;
  Folds _folds;
  float _dulling = 0, _dull = 0, _air = 0;
  std::array<Resonance, 8> _resonances;
  Resonance _nose, _nostrils;
  NoiseBand _hiss, _hiss2, _top;
  SungMoment _last;
};

}  // namespace

// Voice 0 is the melody and voice n the entry n - 1 of `Below`. Notes with fewer entries are left
// out, which makes a rest.
std::vector<SungNote> NotesOf(const SongSheet& sheet, float key, std::size_t voice) {
  std::vector<SungNote> notes;
  for (const SongNote& note : sheet.Notes) {
    if (voice > note.Below.size()) continue;
    const std::int32_t pitch = voice == 0 ? note.Pitch : note.Below[voice - 1];
    notes.push_back({note.At / 1000., note.Length / 1000., pitch + key, note.Phones.Str()});
  }
  return notes;
}

std::vector<float> Sing(const std::vector<SungNote>& notes, const SingingVoice& voice) {
  const std::vector<SungMoment> curves = CurvesOf(notes, voice);
  std::vector<float> sound;
  sound.reserve(curves.size() * SingerRate / MomentsPerSecond);
  Mouth mouth(voice);
  for (const SungMoment& moment : curves) mouth.Sing(moment, sound);
  return sound;
}

std::vector<float> SingTogether(const std::vector<SungNote>& notes, const SingingVoice& voice,
                                int people) {
  std::vector<float> together;
  // One row of chance serves all people in turn, so the same voice and number of people give the
  // same choir again.
  SingerDice dice(voice.Seed + 7);
  for (int person = 0; person < people; ++person) {
    SingingVoice own = voice;
    // Otherwise all would drift and breathe alike.
    own.Seed += 31 * person;
    own.Mouth *= 1 + 0.04f * dice();
    own.VibratoRate += 0.5f * dice();
    own.VibratoCents *= 0.6f + 0.2f * dice();
    own.Ring *= 0.4f;
    const float cents = 12 * dice();
    std::vector<SungNote> part = notes;
    for (SungNote& note : part) {
      note.Pitch += cents / 100;
      note.Start = std::max(0., note.Start + 0.02 * dice());
    }
    const std::vector<float> sound = Sing(part, own);
    together.resize(std::max(together.size(), sound.size()));
    for (std::size_t i = 0; i < sound.size(); ++i) {
      // Voices that differ add up in power, not in height, so the root keeps the choir about as
      // loud as one singer: four people are each halved. The parts may differ in length, and
      // `resize` fills up with silence.
      together[i] += sound[i] / std::sqrt(static_cast<float>(people));
    }
  }
  return together;
}

}  // namespace Zorvan
