/*
 * Plays a song into one finished stereo wave. The signs of each style's patterns become strokes,
 * the strokes become tones, and instruments or drums lay these into a take that is cleared for
 * each role. A take is brought to the loudness of its role, then added to the mix and, in part, to
 * a shared echo. The drums have to go first, because the times of their kicks push down the roles
 * that follow. At the end the echo goes through the room and joins the mix, which is mastered and
 * either closed to a loop or faded out.
 */
#include "studio/songs/Player.h"

#include <algorithm>
#include <functional>

#include "studio/songs/DrumKit.h"
#include "studio/songs/Effects.h"
#include "studio/songs/Instrument.h"
#include "studio/songs/Mastering.h"
#include "studio/songs/Voicing.h"

namespace Zorvan::Studio::Band {

namespace {

// How loud each player is where they play, in dB beside the drums, by measurement: the sounds can
// be changed without mixing anew. `Echo` is their part of the room, `Duck` how far the kick pushes
// them down.
struct Channel {
  float Level, Echo, Duck;
};
// Record looks up a role here with at(), which throws if the role has no entry, so a new role
// needs one here and, unless it is the drums, one in UsualInstruments.
const std::map<std::string, Channel> Desk = {
    {"drums", {0, 0.10f, 0}},       {"bass", {-2, 0, 0.30f}},        {"keys", {-6, 0.16f, 0.15f}},
    {"guitar", {-9, 0.14f, 0.10f}}, {"strings", {-9, 0.30f, 0.25f}}, {"brass", {-8, 0.22f, 0.10f}},
    {"choir", {-9, 0.35f, 0.10f}},  {"chimes", {-9, 0.28f, 0.05f}},  {"lead", {-3, 0.24f, 0}},
    {"answer", {-7, 0.3f, 0.05f}},  {"melody", {-1, 0.22f, 0}}};

const std::map<std::string, std::string> UsualInstruments = {
    {"bass", "finger-bass"},  {"keys", "electric-piano"}, {"guitar", "electric-guitar"},
    {"strings", "strings"},   {"brass", "brass"},         {"choir", "choir"},
    {"chimes", "vibraphone"}, {"lead", "saxophone"},      {"answer", "celesta"},
    {"melody", "saxophone"}};

// A sign of a pattern, with the beats that it fills.
struct Stroke {
  char Sign;
  // Counted in beats from the start of the song, not of the bar.
  double At, Beats;
  // A factor, no longer in dB. It is applied after the velocity is held at 1, so a loud style can
  // go beyond that.
  float Loud;  // from the band's level
};

struct DrumPlace {
  Drum What;
  float Level, Side;
};
// The keys are the names of patterns in a style. PlayDrums goes through them in the order of the
// map, by alphabet, not in the order of time.
const std::map<std::string, DrumPlace> DrumPlaces = {
    {"kick", {Drum::Kick, 1, 0}},
    {"snare", {Drum::Snare, 0.85f, 0.05f}},
    {"rim", {Drum::Rim, 0.5f, 0.15f}},
    {"clap", {Drum::Clap, 0.6f, -0.1f}},
    {"hat", {Drum::Hat, 0.34f, 0.45f}},
    {"ride", {Drum::Ride, 0.34f, -0.5f}},
    {"crash", {Drum::Crash, 0.5f, -0.45f}},
    {"shaker", {Drum::Shaker, 0.45f, -0.6f}},
    {"tambourine", {Drum::Tambourine, 0.3f, -0.35f}},
    {"brush", {Drum::Brush, 0.6f, 0.1f}},
    {"block", {Drum::Block, 0.35f, 0.5f}},
    {"conga", {Drum::HighConga, 0.55f, -0.4f}},
    {"taiko", {Drum::Taiko, 0.9f, -0.15f}}};
const std::map<char, DrumPlace> FillSigns = {
    {'k', {Drum::Kick, 1, 0}},           {'s', {Drum::Snare, 0.8f, 0.05f}},
    {'h', {Drum::HighTom, 0.8f, 0.3f}},  {'m', {Drum::MidTom, 0.8f, 0}},
    {'l', {Drum::LowTom, 0.9f, -0.35f}}, {'b', {Drum::Brush, 0.6f, 0.1f}},
    {'c', {Drum::Clap, 0.6f, -0.1f}},    {'t', {Drum::Taiko, 0.9f, -0.15f}}};

// Good for one performance: Play moves the mix out, and the kicks add up as the drums are played.
class Player {
 public:
  // Behind the last bar there is room for what still sounds: 5 seconds for a loop, which CloseLoop
  // lays over the beginning, otherwise Ringing.
  explicit Player(const Song& song)
      : _song(song),
        _length(static_cast<std::size_t>(song.Seconds(song.Beats()) * Rate)),
        _size(_length + static_cast<std::size_t>((song.IsLoop ? 5 : Ringing) * Rate)),
        _mix(_size),
        _echo(_size),
        _take(_size) {}

  Stereo Play(bool withMelody) {
    Record("drums", [&](Stereo& out) { PlayDrums(out); });
    const auto record = [&](const std::string& role, const std::function<void(Stereo&)>& play) {
      // A role is there if at least one style has a pattern for it, even if the other styles leave
      // it silent.
      const bool isThere = std::ranges::any_of(
          _song.Styles, [&](const auto& style) { return style.second.Patterns.contains(role); });
      if (isThere) Record(role, play);
    };
    record("bass", [&](Stereo& out) { PlayBass(out); });
    record("keys", [&](Stereo& out) { PlayKeys(out, "keys", 53, 45, 0.6f); });
    record("chimes", [&](Stereo& out) { PlayKeys(out, "chimes", 67, 60, 0.5f); });
    record("guitar", [&](Stereo& out) { PlayGuitar(out); });
    record("strings", [&](Stereo& out) { PlayChords(out, "strings", 62, 0); });
    record("brass", [&](Stereo& out) { PlayChords(out, "brass", 60, -0.25f); });
    record("choir", [&](Stereo& out) { SingAlong(out); });
    for (const auto& [role, notes] : _song.Led) {
      Record(role, [&](Stereo& out) { PlayMelody(out, role, notes); });
    }
    if (withMelody) {
      Record("melody", [&](Stereo& out) { PlayMelody(out, "melody", _song.Sung); });
    }

    // Without its lows the echo does not blur the bass and the kick.
    Filter(_echo, {Biquad::HighPass(250)});
    Room(_echo, std::stof(_song.HeadOr("room", "1.5")));
    _mix.Add(_echo, 1);
    // CloseLoop calls Master itself, on its longer wave, so the mix is mastered once either way.
    _song.IsLoop ? CloseLoop() : Master(_mix);
    if (!_song.IsLoop) FadeOut();
    // A member is not moved out by a plain return, which would copy the whole wave.
    return std::move(_mix);
  }

 private:
  // The name ends at the first blank: "whistle +12" gives "whistle". Without a blank, find gives
  // npos and substr keeps it all. The usual instrument is looked up even if the song names its
  // own, so the role has to be in the map.
  const Instrument& InstrumentOf(const std::string& role) const {
    const std::string words = _song.HeadOr(role, UsualInstruments.at(role));
    return Instrument::Named(words.substr(0, words.find(' ')));
  }
  // "whistle +12" sounds an octave higher than it is written.
  int ShiftOf(const std::string& role) const {
    const std::string words = _song.HeadOr(role);
    const std::size_t blank = words.find(' ');
    // The blank stays in front of the number, since stoi skips it and reads " +12" as 12. What
    // follows the blank has to start with a number, or stoi throws.
    return blank == words.npos ? 0 : std::stoi(words.substr(blank));
  }

  // Brings what one player plays to its own loudness, whatever the sound.
  void Record(const std::string& role, const std::function<void(Stereo&)>& play) {
    // One recording's memory serves all: to get it anew costs more than most players do.
    Stereo& wave = _take;
    // The take still holds the role before, and the instruments add to what is there.
    std::ranges::fill(wave.Left, 0);
    std::ranges::fill(wave.Right, 0);
    play(wave);
    if (role != "drums") {
      const Instrument& instrument = InstrumentOf(role);
      if (instrument.Drive > 0) Overdrive(wave, instrument.Drive);
      Filter(wave, instrument.Colour);
      if (instrument.Width > 0) Ensemble(wave, instrument.Width);
    }
    // Measured after the effects, so that an overdrive or an ensemble does not change how loud the
    // role ends up.
    const double heard = Loudness(wave);
    // Silence measures -70, and a bass would get a gain of -22 + 70 = 48 dB.
    if (heard < -69) return;
    const auto [level, part, duck] = Desk.at(role);
    const auto own = _song.Mix.find(role);
    // For example, a bass with +1 in the song's own mix is wanted at -2 + 1 - 20 = -21. If it is
    // heard at -27, it gets 6 dB, about twice the amplitude.
    const float wanted = level + (own == _song.Mix.end() ? 0 : own->second) - 20;
    const float gain = FromDecibels(wanted - static_cast<float>(heard));
    // After the measurement, or the gain would make up for what the kick takes away.
    if (duck > 0) Duck(wave, duck);
    _mix.Add(wave, gain);
    if (part > 0) _echo.Add(wave, gain * part);
  }

  void Master(Stereo& wave) const {
    Filter(wave, {Biquad::HighPass(32)});
    Balance(wave);
    EvenHighs(wave);
    if (!_song.Sung.empty()) {
      std::size_t next = 0;
      // For a note from 10 to 12 seconds this holds from just after 9.7 until 12. `next` never
      // goes back, so the notes have to be in order and the seconds must not fall from one call to
      // the next.
      LeaveRoom(wave, [&](double seconds) {
        while (next < _song.Sung.size() && _song.Seconds(_song.Sung[next].End()) < seconds) ++next;
        return next < _song.Sung.size() && _song.Seconds(_song.Sung[next].At) < seconds + 0.3;
      });
    }
    // Last, because every filter before it changes the loudness and the peaks that it sets.
    Finish(wave, _song.Loudness());
  }

  // What rings on behind the end comes in at the beginning. The master hears more than one round, so
  // that the seam has the same sound on both sides.
  void CloseLoop() {
    constexpr std::size_t more = 3 * Rate;
    for (Samples* side : {&_mix.Left, &_mix.Right}) {
      for (std::size_t i = _length; i < _size; ++i) (*side)[i - _length] += (*side)[i];
      Samples rounds(_length + 2 * more);
      for (std::size_t i = 0; i < rounds.size(); ++i) {
        // The song begins at `more` in the longer wave. With a loop of 10 seconds, the first
        // sample comes from second 7, the one at 3 seconds from the start, and the last from just
        // before second 3. The remainder keeps the index from falling below zero if the loop is
        // shorter than `more`.
        rounds[i] = (*side)[(i + _length - more % _length) % _length];
      }
      side->swap(rounds);
    }
    Master(_mix);
    // Cuts off the extra seconds on both sides, which leaves exactly _length samples.
    for (Samples* side : {&_mix.Left, &_mix.Right}) {
      *side = Samples(side->begin() + more, side->end() - more);
    }
  }

  // Goes backwards from the last sample, which becomes zero. The fade takes 1.5 of the 2.5 seconds
  // of Ringing, so it does not touch the bars themselves.
  void FadeOut() {
    constexpr std::size_t fade = Rate * 3 / 2;
    for (std::size_t i = 0; i < fade; ++i) {
      const float gain = float(i) / fade;
      _mix.Left[_size - 1 - i] *= gain;
      _mix.Right[_size - 1 - i] *= gain;
    }
  }

  // Spreads the signs of a pattern evenly over its bar: "." is a rest, "_" holds the stroke before
  // it, and others strike. In a meter of 4, "x__." is one stroke of 3 beats. A "_" at the start of
  // a bar holds the last stroke of an earlier one.
  std::vector<Stroke> Read(const std::string& role) const {
    std::vector<Stroke> strokes;
    for (const Bar& bar : _song.Bars) {
      const auto found = bar.Playing->Patterns.find(role);
      // An empty list of patterns has to be skipped here, as the remainder below would divide by
      // zero.
      if (found == bar.Playing->Patterns.end() || found->second.empty()) continue;
      // Several patterns take turns: with two of them, bars 0 and 2 of a part get the first, bar 1
      // the second.
      const std::string& signs = found->second[bar.Index % found->second.size()];
      const double length = double(_song.Meter) / signs.size();
      for (std::size_t i = 0; i < signs.size(); ++i) {
        const double at = bar.At + i * length;
        if (signs[i] == '_' && !strokes.empty()) {
          strokes.back().Beats = at + length - strokes.back().At;
        } else if (signs[i] != '.') {
          strokes.push_back({signs[i], at, length, FromDecibels(bar.Playing->Level)});
        }
      }
    }
    return strokes;
  }

  // What is held over a change of chord is struck anew there.
  std::vector<Stroke> ReadTuned(const std::string& role) const {
    std::vector<Stroke> strokes;
    for (Stroke stroke : Read(role)) {
      const double end = stroke.At + stroke.Beats;
      // A stroke from beat 2 to 6 with a new chord at 4 becomes two, from 2 to 4 and from 4 to 6.
      while (true) {
        const Chord& chord = _song.ChordAt(stroke.At);
        const double change = chord.At + chord.Beats;
        stroke.Beats = std::min(end, change) - stroke.At;
        strokes.push_back(stroke);
        // The margin keeps a rounding error from leaving one more stroke of almost no length. To
        // get on, the loop needs ChordAt(change) to give the next chord.
        if (change > end - 1e-6) break;
        stroke.At = change;
      }
    }
    return strokes;
  }

  // Nobody plays quite on the beat, nor twice alike.
  Tone Play(const Stroke& stroke, float pitch, float velocity, float side) {
    // The length is taken from the written start, so the dice move a tone without making it longer
    // or shorter. Braces evaluate from left to right, which fixes the order of the two throws.
    const double from = _song.Seconds(stroke.At);
    return {from + 0.004 * _dice(), _song.Seconds(stroke.At + stroke.Beats) - from, HertzOf(pitch),
            std::min(1.f, velocity * (1 + 0.08f * _dice())) * stroke.Loud, side};
  }

  // Lowers the wave at each kick and lets it come back. With a depth of 0.30, `level` jumps to
  // 0.30 and has fallen to about 0.11 after 0.09 seconds. The kicks have to be sorted, since they
  // are passed once, from front to back.
  void Duck(Stereo& wave, float depth) const {
    float level = 0, smooth = 0;
    std::size_t kick = 0;
    const float release = std::exp(-1 / (0.09f * Rate));
    for (std::size_t i = 0; i < wave.Size(); ++i) {
      level *= release;
      if (kick < _kicks.size() && i >= _kicks[kick]) level = depth, ++kick;
      // The gain follows over some hundred samples, because a sudden jump would click.
      smooth += (level - smooth) * 0.01f;
      wave.Left[i] *= 1 - smooth;
      wave.Right[i] *= 1 - smooth;
    }
  }

  // `rings` is in beats and takes the place of the stroke's own length, hence the copy of the
  // stroke.
  void Hit(Stereo& out, const DrumPlace& place, Stroke stroke, float velocity, double rings) {
    stroke.Beats = rings;
    Tone tone = Play(stroke, 60, velocity, place.Side);
    // The dice can put a hit on the first beat before the start, and a negative time must not
    // become an index below.
    tone.At = std::max(0., tone.At - 0.001);
    tone.Velocity *= place.Level;
    // Keeps the time at which the kick is really heard, dice included, so that the ducking meets
    // it.
    if (place.What == Drum::Kick) _kicks.push_back(static_cast<std::size_t>(tone.At * Rate));
    DrumKit::Named(_song.HeadOr("drums")).Hit(out, place.What, tone, _dice);
  }

  void PlayDrums(Stereo& out) {
    // From where a fill begins, the rest of the kit is silent.
    std::vector<Stroke> fills;
    // From the start of a bar to its first fill stroke. The start works as an exact key because it
    // is copied from the same Bar each time.
    std::map<double, double> fillFrom;
    for (const Stroke& stroke : Read("fill")) {
      const Bar& bar = _song.BarAt(stroke.At);
      // Fill patterns are read for every bar, but count only in one that is marked as last.
      if (!bar.IsLast) continue;
      // Strokes come in order of time, and try_emplace keeps the first.
      fillFrom.try_emplace(bar.At, stroke.At);
      fills.push_back(stroke);
    }
    for (const auto& [name, place] : DrumPlaces) {
      const std::vector<Stroke> strokes = Read(name);
      for (std::size_t i = 0; i < strokes.size(); ++i) {
        const Stroke& stroke = strokes[i];
        const Bar& bar = _song.BarAt(stroke.At);
        const auto from = fillFrom.find(bar.At);
        // The margin also silences a hit that falls together with the first stroke of the fill.
        if (from != fillFrom.end() && stroke.At > from->second - 1e-6) continue;
        // The crash only opens a part.
        if (name == "crash" && bar.Index) continue;
        const float velocity = stroke.Sign == 'X' ? 1 : stroke.Sign == ',' ? 0.42f : 0.74f;
        DrumPlace own = place;
        // "o" means the low conga in the conga's pattern and the open hat in the others; level and
        // side stay those of the pattern.
        if (stroke.Sign == 'o') own.What = name == "conga" ? Drum::LowConga : Drum::OpenHat;
        // A drum rings until the next stroke of its pattern, the last one for 4 beats.
        Hit(out, own, stroke, velocity, i + 1 < strokes.size() ? strokes[i + 1].At - stroke.At : 4);
      }
    }
    for (const Stroke& stroke : fills) {
      // How far into its bar the stroke is, from 0 to 1, so that a fill grows louder. In a meter
      // of 4, beat 14 gives 3.5 - 3 = 0.5 and a velocity of 0.8.
      const double into = stroke.At / _song.Meter - std::floor(stroke.At / _song.Meter);
      const auto place = FillSigns.find(stroke.Sign);
      // A sign that is not in the map makes no sound, though the kit still falls silent from
      // there.
      if (place != FillSigns.end()) Hit(out, place->second, stroke, 0.6f + 0.4f * into, 4);
    }
    // The kicks of the fills were added behind those of the whole song, and Duck needs them in
    // order.
    std::ranges::sort(_kicks);
  }

  // Tones of the chord; "a" leads to the next one, "/" slides up to the root.
  void PlayBass(Stereo& out) {
    constexpr int lowest = 28;
    const Instrument& instrument = InstrumentOf("bass");
    for (Stroke stroke : ReadTuned("bass")) {
      const Chord& chord = _song.ChordAt(stroke.At);
      const int bass = From(lowest, chord.Bass), root = From(lowest, chord.Root);
      // Signs without a line of their own play the chord's bass, which may be another tone than
      // its root.
      int pitch = bass;
      if (stroke.Sign == '8') pitch += 12;
      if (stroke.Sign == '3') pitch = root + chord.Tones[1];
      if (stroke.Sign == '5') pitch = root + chord.Tones[2];
      if (stroke.Sign == '6') pitch = root + 9;
      if (stroke.Sign == '7') pitch = root + (chord.HasMajorSeventh() ? 11 : 10);
      if (stroke.Sign == 'a') {
        // ReadTuned ends strokes where the chord changes, so the end of the last stroke before a
        // change already finds the next chord. This has to come before the stroke is shortened, or
        // its end would still lie in the present one.
        pitch = LeadTo(_song.ChordAt(stroke.At + stroke.Beats), chord, lowest);
      }
      // Leaves a small gap before the next tone.
      stroke.Beats *= 0.92;
      const bool isOnBeat = stroke.At == std::floor(stroke.At);
      Tone tone = Play(stroke, pitch, isOnBeat ? 0.85f : 0.68f, 0);
      tone.At += 0.003;
      if (stroke.Sign == '/') tone.Bend = 5;
      instrument.Play(out, tone, _dice);
    }
  }

  // "*" is the chord, "," the same softly, digits are tones of the triad, "b" is the root below.
  void PlayKeys(Stereo& out, const std::string& role, int lowest, int lowestRoot, float width) {
    const Instrument& instrument = InstrumentOf(role);
    Voicing voicing(lowest);
    for (const Stroke& stroke : ReadTuned(role)) {
      const Chord& chord = _song.ChordAt(stroke.At);
      const bool isOnBeat = stroke.At == std::floor(stroke.At);
      if (std::isdigit(static_cast<unsigned char>(stroke.Sign)) || stroke.Sign == 'b') {
        const int tone = stroke.Sign - '0';
        const int pitch = stroke.Sign == 'b' ? From(lowestRoot - 12, chord.Bass)
                                             : TriadTone(chord, lowestRoot, tone);
        // Tones of the triad are spread by their number: 1 is in the middle, 2 at `width`, 3 at
        // -`width`, 4 in the middle again.
        const float side = stroke.Sign == 'b' ? -width : width * (tone % 3 - 1);
        instrument.Play(out, Play(stroke, pitch, isOnBeat ? 0.66f : 0.56f, side), _dice);
        continue;
      }
      float side = -width;
      const std::vector<int>& voices = voicing.Of(chord);
      for (const int pitch : voices) {
        const float velocity = stroke.Sign == ',' ? 0.42f : isOnBeat ? 0.68f : 0.62f;
        instrument.Play(out, Play(stroke, pitch, velocity, side), _dice);
        // Spreads the voices evenly from one side to the other: four of them at a width of 0.6 sit
        // at -0.6, -0.2, 0.2 and 0.6. The max keeps a single voice from dividing by zero.
        side += 2 * width / std::max<std::size_t>(1, voices.size() - 1);
      }
    }
  }

  // Digits pick a string, "*" strums down, "'" up, "," softly, "x" is choked.
  void PlayGuitar(Stereo& out) {
    const Instrument& instrument = InstrumentOf("guitar");
    Voicing voicing(instrument.Drive > 0 ? 48 : 58);
    for (const Stroke& stroke : ReadTuned("guitar")) {
      const Chord& chord = _song.ChordAt(stroke.At);
      if (std::isdigit(static_cast<unsigned char>(stroke.Sign))) {
        PickString(out, instrument, chord, stroke);
        continue;
      }
      // A copy, because it may be replaced or turned round below.
      std::vector<int> voices = voicing.Of(chord);
      // An overdriven amplifier takes only a root and its fifth.
      if (instrument.Drive > 0) {
        const int root = From(40, chord.Root);
        voices = {root, root + 7, root + 12};
      }
      if (stroke.Sign == '\'') std::ranges::reverse(voices);
      double late = 0;
      for (const int pitch : voices) {
        // Played twice, once on either side.
        for (const float side : {-1.f, 1.f}) {
          const float velocity = stroke.Sign == 'x' ? 0.5f : stroke.Sign == ',' ? 0.45f : 0.7f;
          Tone tone = Play(stroke, pitch, velocity, side);
          // A choked string has a fixed length in seconds, whatever the pattern says.
          if (stroke.Sign == 'x') tone.Seconds = instrument.Drive > 0 ? 0.07 : 0.06;
          tone.At += late;
          instrument.Play(out, tone, _dice);
        }
        // The strum reaches each string 8 ms after the one before, so the fourth comes 24 ms late.
        // Both sides of a string share the delay.
        late += 0.008;
      }
    }
  }

  void PickString(Stereo& out, const Instrument& instrument, const Chord& chord, Stroke stroke) {
    const int third = chord.Tones[1], fifth = chord.Tones[2];
    // Semitones above the root, for the digits 1 to 6.
    const int strings[] = {0, fifth, 12, 12 + third, 12 + fifth, 24};
    // "0" picks the first string, and 7 to 9 the sixth, so that the index stays within the array.
    const int picked = std::clamp(stroke.Sign - '1', 0, 5);
    const float side = picked == 0 ? 0 : picked % 2 ? 0.75f : -0.65f;
    // Picked strings ring on into one another, even over a change of chord.
    stroke.Beats = std::max(stroke.Beats, 2.0);
    const int pitch = From(43, chord.Root) + strings[picked];
    instrument.Play(out, Play(stroke, pitch, picked == 0 ? 0.72f : 0.58f, side), _dice);
  }

  void PlayChords(Stereo& out, const std::string& role, int lowest, float side) {
    const Instrument& instrument = InstrumentOf(role);
    Voicing voicing(lowest);
    for (Stroke stroke : ReadTuned(role)) {
      // The chord lets go a little before the next one.
      stroke.Beats *= 0.95;
      for (const int pitch : voicing.Of(_song.ChordAt(stroke.At))) {
        instrument.Play(out, Play(stroke, pitch, stroke.Sign == ',' ? 0.5f : 0.75f, side), _dice);
      }
    }
  }

  // The choir's pattern only decides whether there is a choir at all. What it sings follows the
  // sung notes, with their times and lengths, and the voices of a note alternate between the two
  // sides.
  void SingAlong(Stereo& out) {
    const Instrument& instrument = InstrumentOf("choir");
    for (const Note& note : _song.Sung) {
      float side = -0.6f;
      for (const int pitch : _song.ChoirBelow(note)) {
        instrument.Play(out, Play({'*', note.At, note.Beats, 1}, pitch, 0.6f, side), _dice);
        side = -side;
      }
    }
  }

  void PlayMelody(Stereo& out, const std::string& role, const std::vector<Note>& notes) {
    const Instrument& instrument = InstrumentOf(role);
    const float side = role == "answer" ? 0.35f : 0;
    const int up = ShiftOf(role);
    const Note* last = nullptr;
    for (const Note& note : notes) {
      const bool isOnBeat = note.At == std::floor(note.At);
      // It follows the band, but not all the way.
      const float loud = FromDecibels(_song.BarAt(std::max(0., note.At)).Playing->Level * 0.6f);
      Tone tone =
          Play({'*', note.At, note.Beats, loud}, note.Pitch + up, isOnBeat ? 0.8f : 0.68f, side);
      tone.At += 0.004;
      // A note that begins no later than the last one ends is slurred: it starts from that pitch,
      // moved by the same shift. A note with a bend of its own is left out.
      if (last && note.At < last->End() + 1e-6 && !note.Bend) {
        tone.From = HertzOf(last->Pitch + up);
      }
      tone.Bend = note.Bend;
      tone.Falls = note.Falls;
      instrument.Play(out, tone, _dice);
      // Points into `notes`, which does not change during the loop.
      last = &note;
    }
  }

  // Only a reference, so the song has to outlive the player.
  const Song& _song;
  // Members are initialized in the order in which they stand here: _size needs _length, and the
  // waves need _size.
  const std::size_t _length, _size;
  Stereo _mix, _echo, _take;
  // All roles draw from the same dice in turn, so one stroke more in the drums also changes the
  // small deviations of the roles after them.
  NoiseDice _dice{11};
  std::vector<std::size_t> _kicks;
};

}  // namespace

// A new Player for each call, so no kicks or sound are left from an earlier song.
Stereo Perform(const Song& song, bool withMelody) {
  return Player(song).Play(withMelody);
}

}  // namespace Zorvan::Studio::Band
