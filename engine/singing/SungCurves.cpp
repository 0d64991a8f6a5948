/*
 * Draws what a singer does in the course of a song, as one SungMoment for each small step of time.
 * VowelsOf splits the notes into vowels with the consonants around them and joins close notes into
 * phrases. Mouthing lays these out as stands, points in time from which the mouth has a certain
 * aim, and DrawMouth turns the stands into eased curves. Tune then adds pitch, loudness and effort
 * to the same moments. Mouthing and Tune draw from one row of chance, so changing their order or
 * the number of draws changes the song.
 */
#include "engine/singing/SungCurves.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "engine/singing/Phone.h"
#include "engine/singing/SingerDice.h"

namespace Zorvan {

namespace {

using Moment = SungMoment;
using Phones = std::vector<const Phone*>;

constexpr float Pi = std::numbers::pi_v<float>;
// Sung consonants last longer than spoken ones, where there is room.
constexpr double Unhurried = 1.5;

// Starts and ends without slope, so that joined curves have no kinks; outside of 0 to 1 it stays
// at the ends. A quarter of the way gives 0.16.
float EaseInOut(double x) {
  const auto part = static_cast<float>(std::clamp(x, 0., 1.));
  return part * part * (3 - 2 * part);
}

// The cap keeps an absurd time from overflowing the int. Times before 0 give negative moments,
// which the callers have to clamp.
int MomentAt(double seconds) {
  return static_cast<int>(std::lround(std::min(seconds, 1e6) * MomentsPerSecond));
}

// A note with its syllable taken apart.
struct SungVowel {
  double Start, End;
  float Pitch;
  // The consonants before and after the vowel. The pointers lead into the table of phones, which
  // outlives them.
  Phones Onset, Coda;
  const Phone* Vowel;
  bool IsFirst = true, IsLast = true;  // of a phrase
};

std::vector<SungVowel> VowelsOf(const std::vector<SungNote>& notes) {
  std::vector<SungVowel> vowels;
  // A syllable without a vowel stops the one before and opens the next.
  Phones waiting;
  for (const SungNote& note : notes) {
    const Syllable syllable = SyllableOf(note.Phones);
    const auto vowel = std::ranges::find_if(syllable, &Phone::IsVowel);
    // The stop "q" is such a syllable. If "k-a" ends at 0.5 s, "q" lasts until 0.7 and "t-a"
    // follows, the first vowel is stretched to 0.7 and the last one gets the onset q, t.
    if (vowel == syllable.end()) {
      waiting.insert(waiting.end(), syllable.begin(), syllable.end());
      if (!vowels.empty()) vowels.back().End = note.Start + note.Length;
      continue;
    }
    SungVowel sung{note.Start, note.Start + note.Length,    note.Pitch,
                   waiting,    {vowel + 1, syllable.end()}, *vowel};
    sung.Onset.insert(sung.Onset.end(), syllable.begin(), vowel);
    waiting.clear();
    // A gap below 0.15 s is sung over: a note that ends at 1.0 lasts until 1.1 if the next starts
    // there. An overlap is cut back in the same way. Within a phrase each vowel thus ends just
    // where the next starts, which Hold and OnsetScale rely on.
    if (!vowels.empty() && note.Start - vowels.back().End < 0.15) {
      vowels.back().End = note.Start;
      vowels.back().IsLast = sung.IsFirst = false;
    }
    vowels.push_back(std::move(sung));
  }
  return vowels;
}

// The time wanted, before any squeezing: K takes (0.055 + 0.02 + 0.05) * 1.5 = 0.19 s. Vowels
// count as 0.
double SecondsOf(const Phones& phones) {
  double seconds = 0;
  for (const Phone* phone : phones) {
    for (const Phone::Stage& stage : phone->Stages) seconds += stage.Seconds * Unhurried;
  }
  return seconds;
}

// From `From` on the mouth stands still, until the next one.
struct Stand {
  // The stands have to be in order of time, as each lasts until the `From` of the next.
  double From;
  Moment Aim{};
  float Glide = 0.01f, Lead = 0.005f;  // seconds from the stand before to this, after and before
  float Fade = 0.012f;                 // the same for the levels
};

// Lays the sounds of a song one behind the other.
class Mouthing {
 public:
  explicit Mouthing(SingerDice& dice) : _dice(dice) {}

  // Hands its stands over at the end, so an object serves for one song. Consonants are laid
  // backwards from the beat, so that the vowel falls on it however many there are.
  std::vector<Stand> Of(const std::vector<SungVowel>& vowels) {
    for (std::size_t i = 0; i < vowels.size(); ++i) {
      const SungVowel* before = i ? &vowels[i - 1] : nullptr;
      // Null at the end of a phrase, which tells Hold to let the voice fade.
      const SungVowel* next = i + 1 < vowels.size() && !vowels[i].IsLast ? &vowels[i + 1] : nullptr;
      const double begin = vowels[i].Start - OnsetSeconds(vowels[i], before);
      if (vowels[i].IsFirst) DrawBreath(begin, before);
      Say(vowels[i].Onset, *vowels[i].Vowel, begin, OnsetScale(vowels[i], before), false);
      Hold(vowels[i], next);
    }
    return std::move(_stands);
  }

 private:
  static Moment AimOf(const Phone& phone, const Phone::Stage& stage, const Phone& vowel,
                      bool isAtEnd) {
    Moment aim{};
    // A consonant after a diphthong leans towards where the vowel went, not where it began.
    const auto& near = isAtEnd && vowel.Turn[0] > 0 ? vowel.Turn : vowel.Place;
    for (int i = 0; i < 3; ++i) {
      // Once the mouth is open, each formant goes at least 0.8 of the way. For T before AA the
      // first one is 287 Hz while shut and 287 + 0.8 * (740 - 287) = 649 Hz in the breath.
      const float pull = phone.IsVowel  ? 0
                         : stage.IsOpen ? std::max(0.8f, phone.Pull[i])
                                        : phone.Pull[i];
      aim.Tracks[Moment::F1 + i] = phone.Place[i] + pull * (near[i] - phone.Place[i]);
    }
    aim[Moment::Ring] = phone.IsVowel;
    aim[Moment::Nose] = phone.Nose > 0 ? phone.Nose : ClosedNose;
    aim[Moment::Voice] = stage.Voice;
    aim[Moment::Breath] = stage.Breath;
    aim[Moment::HissLevel] = stage.Hiss;
    // For K before IY the second formant aims at 1500 + 0.85 * (2290 - 1500) = 2172 Hz, so the
    // burst's first band lies at 2272.
    aim[Moment::HissHertz] = phone.Noise.Hertz > 0 ? phone.Noise.Hertz : aim[Moment::F2] + 100;
    aim[Moment::HissWidth] = phone.Noise.Width;
    aim[Moment::HissHertz2] = phone.Noise.Hertz2;
    aim[Moment::HissWidth2] = phone.Noise.Width2;
    aim[Moment::HissShare2] = phone.Noise.Share2;
    return aim;
  }

  // Consonants take their time from the note before, but not more than about half of it.
  static double OnsetScale(const SungVowel& vowel, const SungVowel* before) {
    // The first vowel of a phrase has no neighbour to take from and counts on one second. The
    // others have a `before`, since IsFirst is cleared only when there is one.
    const double room = vowel.IsFirst ? 1 : vowel.Start - before->Start;
    // The coda before shares the room. If T and K meet between vowels 0.3 s apart, they want 0.39
    // s and get 0.165, a scale of 0.42.
    const double wanted = SecondsOf(vowel.Onset) + (vowel.IsFirst ? 0 : SecondsOf(before->Coda));
    return std::min(1., room * 0.55 / std::max(wanted, 0.001));
  }
  static double OnsetSeconds(const SungVowel& vowel, const SungVowel* before) {
    return SecondsOf(vowel.Onset) * OnsetScale(vowel, before);
  }

  void DrawBreath(double until, const SungVowel* before) {
    // Counts from shortly after the phrase before, whose end still fades, or from the start of the
    // song.
    const double room = until - (before ? before->End + 0.1 : 0);
    const double length = std::min(0.32, room - 0.05);
    // In a shorter gap there is no breath: room for 0.25 s gives one of 0.2 s, room for 0.15 s
    // none.
    if (length < 0.12) return;
    Stand in{until - length - 0.04};
    in.Aim = AimOf(PhoneOf("HH"), {}, PhoneOf("AH"), false);
    in.Aim[Moment::Breath] = 0.22f + 0.05f * _dice();
    in.Fade = static_cast<float>(length) * 0.7f;
    _stands.push_back(in);
    // The second stand ends the breath 40 ms early, so that it has faded before the first
    // consonant.
    in.From = until - 0.04;
    in.Aim[Moment::Breath] = 0;
    in.Fade = 0.03f;
    _stands.push_back(in);
  }

  // Lays the stages end to end from `from` on and returns when the last one is over.
  double Say(const Phones& phones, const Phone& vowel, double from, double scale, bool isCoda) {
    for (const Phone* phone : phones) {
      bool hasBegun = false;
      for (const Phone::Stage& stage : phone->Stages) {
        Stand stand{from, AimOf(*phone, stage, vowel, isCoda)};
        // Out of a vowel the mouth moves before the consonant; after its release it moves on to
        // the next vowel.
        if (!hasBegun) {
          // With nothing sung before there is nothing to move out of, so the very first sound gets
          // a short lead.
          stand.Lead = isCoda || !_stands.empty() ? phone->Glide * 0.9f : 0.005f;
          stand.Glide = 0.008f;
        }
        if (stage.IsOpen) stand.Glide = phone->Glide;
        // A burst has to be sudden: P's lasts 17 ms at most, and the usual fade of 12 ms would
        // blur it. The seconds are those of the table, so a squeezed fricative does not count as a
        // burst.
        const bool isBurst = stage.Hiss > 0 && stage.Seconds < 0.03f;
        if (isBurst) stand.Fade = 0.002f;
        _stands.push_back(stand);
        from += stage.Seconds * Unhurried * scale;
        hasBegun = true;
      }
    }
    return from;
  }

  // The vowel, on the beat, and what ends it.
  void Hold(const SungVowel& sung, const SungVowel* next) {
    const Phone& vowel = *sung.Vowel;
    Stand held{sung.Start, AimOf(vowel, vowel.Stages[0], vowel, false)};
    // Without consonants the mouth slides from vowel to vowel, and part of that comes before the
    // beat.
    held.Glide = sung.Onset.empty() ? 0.06f : sung.Onset.back()->Glide * 1.4f;
    held.Lead = sung.Onset.empty() ? 0.03f : 0.004f;
    if (sung.IsFirst && sung.Onset.empty()) held.Fade = 0.05f;
    _stands.push_back(held);

    const double length = sung.End - sung.Start, coda = SecondsOf(sung.Coda);
    const double onset = next ? SecondsOf(next->Onset) : 0;
    // Has to match OnsetScale, with the same 0.55 and the same sum. Only then does the coda end at
    // the moment when the next onset begins.
    const double scale = std::min(1., length * (next ? 0.55 : 0.5) / std::max(coda + onset, 0.001));
    double end = sung.End - (coda + onset) * scale;
    if (vowel.Turn[0] > 0) {
      // A diphthong is held on its first vowel and turns late.
      const double turn = std::min(0.16, (end - sung.Start) * 0.45);
      Stand away{end - turn * 0.5, held.Aim};
      for (int i = 0; i < 3; ++i) away.Aim.Tracks[Moment::F1 + i] = vowel.Turn[i];
      away.Lead = static_cast<float>(turn) * 0.6f;
      away.Glide = static_cast<float>(turn) * 0.4f;
      _stands.push_back(away);
    }
    end = Say(sung.Coda, vowel, end, scale, true);
    if (next) return;
    // Keeps the last shape and takes away only the levels, so that the sound fades without
    // changing colour.
    Stand rest{end, _stands.back().Aim};
    rest.Aim[Moment::Voice] = rest.Aim[Moment::Breath] = rest.Aim[Moment::HissLevel] = 0;
    rest.Fade = sung.Coda.empty() ? 0.09f : 0.03f;
    _stands.push_back(rest);
  }

  SingerDice& _dice;
  std::vector<Stand> _stands;
};

// Steps with eased corners. A corner never reaches past its neighbours.
void DrawMouth(std::vector<Moment>& curves, const std::vector<Stand>& stands) {
  // Needs at least one moment. The first pass fills all of them with plain steps; what lies before
  // the first stand gets its aim, and the last one holds to the end.
  const int last = static_cast<int>(curves.size()) - 1;
  const auto momentAt = [&](double seconds) { return std::clamp(MomentAt(seconds), 0, last); };
  for (std::size_t i = 0; i < stands.size(); ++i) {
    const int to = i + 1 < stands.size() ? momentAt(stands[i + 1].From) : last + 1;
    for (int at = i ? momentAt(stands[i].From) : 0; at < to; ++at) {
      std::copy_n(stands[i].Aim.Tracks.begin(), static_cast<int>(Moment::Pitch),
                  curves[at].Tracks.begin());
    }
  }
  for (std::size_t i = 1; i < stands.size(); ++i) {
    const Stand& here = stands[i];
    // The corners are eased in order, so `a` already has what the corner before left there and the
    // curve stays unbroken. Where neighbours leave no room, `from` equals `to`, the loop does not
    // run and the step remains.
    const int earliest = momentAt(stands[i - 1].From);
    const int latest = i + 1 < stands.size() ? momentAt(stands[i + 1].From) : last;
    for (int track = Moment::F1; track <= Moment::HissLevel; ++track) {
      const bool isLevel = track >= Moment::Voice;
      // The levels start 4 ms early and follow Fade; the shape follows Lead and Glide. Tracks
      // outside of this range keep their steps.
      const int from = std::max(earliest, momentAt(here.From - (isLevel ? 0.004 : here.Lead)));
      const int to = std::min(latest, momentAt(here.From + (isLevel ? here.Fade : here.Glide)));
      const float a = curves[from].Tracks[track], b = curves[to].Tracks[track];
      for (int at = from; at < to; ++at) {
        curves[at].Tracks[track] = std::lerp(a, b, EaseInOut(double(at - from) / (to - from)));
      }
    }
  }
}

// How loud a vowel comes out of the mouth at this pitch, so that all can be sung alike.
float LoudnessOf(const Phone& vowel, float hertz, const SingingVoice& voice) {
  // Lifts the formants as Mouth::Shape does, or high notes would be judged by a mouth that is not
  // used. Dividing by Mouth makes up for the factor that comes below.
  Phone::Formants place = vowel.Place;
  place[0] = std::max(place[0], hertz * 1.03f / voice.Mouth);
  place[1] = std::max(place[1], place[0] * FormantsApart);
  float power = 0;
  // Adds the power of each harmonic below 5 kHz: for 440 Hz these are the first 11.
  for (int harmonic = 1; harmonic * hertz < 5000; ++harmonic) {
    const float at = harmonic * hertz;
    // The folds' pulse falls by 6 dB an octave.
    float gain = 1 / (1 + at * at / voice.Edge / voice.Edge) / harmonic / harmonic;
    for (int i = 0; i < 5; ++i) {
      const float f = i < 3 ? place[i] * voice.Mouth : HigherFormant(i, 1, voice);
      const float off = f * f - at * at;
      // The squared gain of one resonance: 1 far below it, and the square of f over its width at
      // its peak.
      gain *= f * f * f * f / (off * off + at * at * FormantWidths[i] * FormantWidths[i]);
    }
    power += gain;
  }
  return std::sqrt(power);
}

// Pitch and loudness.
class Tune {
 public:
  Tune(std::vector<Moment>& curves, const SingingVoice& voice, SingerDice& dice)
      : _curves(curves), _voice(voice), _dice(dice) {}

  void Draw(const std::vector<SungVowel>& vowels) {
    for (std::size_t i = 0; i < vowels.size(); ++i) {
      if (vowels[i].IsFirst) {
        std::size_t last = i;
        while (!vowels[last].IsLast) ++last;
        _phrase = {vowels[i].Start, vowels[last].End, vowels[i].Pitch};
      }
      Draw(vowels[i], i ? &vowels[i - 1] : nullptr);
    }
    // Between the phrases both stay where they were.
    for (std::size_t at = 1; at < _curves.size(); ++at) {
      for (const auto track : {Moment::Pitch, Moment::Loud}) {
        // Here 0 means that no note was drawn. Going forward carries a value through a whole gap,
        // so that pitch and loudness do not drop under a sound that still fades.
        if (_curves[at][track] == 0) _curves[at][track] = _curves[at - 1][track];
      }
    }
  }

 private:
  struct Phrase {
    double Start, End;
    float Pitch;
  };

  void Draw(const SungVowel& sung, const SungVowel* before) {
    constexpr double tail = 0.12;
    const double length = sung.End - sung.Start;
    const double slide = std::min<double>(_voice.Slide, length * 0.4);
    // A slide of 0.09 s starts 63 ms before the beat, over the end of the note before, and arrives
    // 27 ms after it. The first note of a phrase takes over once the tail before it is done, so
    // its consonants have a pitch too.
    const int from = MomentAt(!sung.IsFirst ? sung.Start - slide * 0.7
                              : before      ? before->End + tail
                                            : 0);
    const int to = std::min<int>(_curves.size(), MomentAt(sung.End + (sung.IsLast ? tail : 0)));
    const float hertz = 440 * std::exp2((sung.Pitch - 69) / 12);
    // Evens out most of the difference, not all: a vowel that comes out twice as loud is still
    // heard 2^0.15 = 1.11 times as loud.
    const float level = std::pow(LoudnessOf(*sung.Vowel, hertz, _voice), -0.85f);
    const bool isHeld = length > _voice.VibratoDelay + 0.25;
    const float pitchBefore = sung.IsFirst ? sung.Pitch - _voice.Scoop / 100 : before->Pitch;
    // Read before the loop writes over the moments from `from` on.
    const float levelBefore = sung.IsFirst ? level : _curves[std::max(0, from - 1)][Moment::Loud];
    float swing = 0;
    for (int at = std::max(0, from); at < to; ++at) {
      const double now = double(at) / MomentsPerSecond - sung.Start;
      const float arrived =
          sung.IsFirst ? EaseInOut(now / 0.11) : EaseInOut((now + slide * 0.7) / slide);
      float cents = Drift();
      if (isHeld && now > _voice.VibratoDelay) {
        // The phase is added up because the rate drifts; a product of rate and time would jump
        // with each change.
        swing += 2 * Pi * (_voice.VibratoRate + _rateDrift) / MomentsPerSecond;
        cents +=
            _voice.VibratoCents * EaseInOut((now - _voice.VibratoDelay) / 0.5) * std::sin(swing);
      }
      _curves[at][Moment::Pitch] = std::lerp(pitchBefore, sung.Pitch, arrived) + cents / 100;
      const float decibels = Decibels(sung, now, isHeld);
      const float wanted = level * std::pow(10.f, decibels / 20);
      _curves[at][Moment::Effort] = decibels;
      // At the start of a phrase the loudness is there at once, since the fade of the voice
      // already brings the sound in.
      _curves[at][Moment::Loud] = std::lerp(levelBefore, wanted, sung.IsFirst ? 1 : arrived);
    }
  }

  // Nobody holds a pitch quite still.
  float Drift() {
    // Chance smoothed twice, so that it wanders without corners. The steps are per call, so there
    // has to be one call for each moment.
    _drifted += 0.004f * (_dice() * 30 - _drifted);
    _drift += 0.01f * (_drifted - _drift);
    _rateDrift += 0.003f * (_dice() * 8 - _rateDrift);
    return _drift;
  }

  // A phrase swells towards its last third; high notes are stronger; a long note blooms.
  float Decibels(const SungVowel& sung, double now, bool isHeld) const {
    const double along = (sung.Start + now - _phrase.Start) / (_phrase.End - _phrase.Start);
    const float arch = std::sin(Pi * std::pow(static_cast<float>(std::clamp(along, 0., 1.)), 1.3f));
    const double held = std::clamp(now / (sung.End - sung.Start), 0., 1.);
    // From -3 dB at the ends of a phrase to +1 at its peak, about 0.59 of the way, as 0.59^1.3 is
    // a half. A note an octave above the phrase's first adds 3 dB.
    return -3 + 4 * arch + 0.25f * (sung.Pitch - _phrase.Pitch) +
           (isHeld ? 1.5f * std::sin(Pi * static_cast<float>(held)) : 0);
  }

  std::vector<Moment>& _curves;
  const SingingVoice& _voice;
  SingerDice& _dice;
  Phrase _phrase{};
  float _drift = 0, _drifted = 0, _rateDrift = 0;
};

}  // namespace

float HigherFormant(int index, float ring, const SingingVoice& voice) {
  // For the indices 3 to 7; the lower ones come from the phones. Gathering brings 3500 and 4500 Hz
  // towards 3050 and 3500: halfway, the second of them lies at 4000, times Mouth.
  constexpr float plain[] = {3500, 4500, 5500, 6500, 7500};
  constexpr float gathered[] = {3050, 3500, 4900, 6300, 7500};
  return std::lerp(plain[index - 3], gathered[index - 3], ring * voice.Ring) * voice.Mouth;
}

std::vector<SungMoment> CurvesOf(const std::vector<SungNote>& notes, const SingingVoice& voice) {
  const std::vector<SungVowel> vowels = VowelsOf(notes);
  if (vowels.empty()) return {};
  SingerDice dice{voice.Seed};
  // The 0.4 s behind the last vowel leave room for its fade and the tail of its pitch.
  std::vector<Moment> curves(MomentAt(vowels.back().End + 0.4));
  DrawMouth(curves, Mouthing(dice).Of(vowels));
  Tune(curves, voice, dice).Draw(vowels);
  return curves;
}

}  // namespace Zorvan
