/*
 * Judges a song on paper, from its notes and chords alone. `Pass` first weighs the led melodies
 * against the chords; a song with singing then goes through `Follow`, which gathers range, leaps
 * and breaths, and `FindHook`, which looks for a repeated figure in the chorus. The limits come
 * last because they read what these two have gathered in the shared verdict. Faults pile up as
 * text and do not stop the judging.
 */
#include "studio/songs/SongJudge.h"

#include <algorithm>
#include <cmath>

namespace Zorvan::Studio::Band {

namespace {

class JudgeOfSong {
 public:
  explicit JudgeOfSong(const Song& song) : _song(song) {}

  Verdict Pass() {
    for (const auto& [role, notes] : _song.Led) {
      for (const Note& note : notes) Weigh(note);
    }
    // An instrumental leaves with its chord counts and faults alone; `Lowest` and `Highest` keep
    // their starting values of 127 and 0.
    if (_song.Sung.empty()) return std::move(_verdict);
    Follow();
    FindHook();
    const double seconds = _song.Seconds(_song.Beats());
    const int range = _verdict.Highest - _verdict.Lowest;
    Require(range <= 16, "wider than a tenth: " + std::to_string(range));
    Require(_verdict.WidestLeap <= 9, "a leap wider than a sixth");
    Require(_verdict.LongestBreath <= 8, "no room to breathe");
    Require(_verdict.HookNotes >= 5, "nothing in the chorus comes back");
    Require(seconds >= 118 && seconds <= 182, "lasts " + std::to_string(int(seconds)) + " s");
    return std::move(_verdict);
  }

 private:
  void Require(bool isRight, const std::string& fault) {
    if (!isRight) _verdict.Faults.push_back(fault);
  }

  std::string PlaceOf(const Note& note) const {
    // In a meter of 4 a note at 5.5 reads "bar 2 beat 2.50". A note of an upbeat before the song
    // has a negative time and is reported in bar 1 with a beat below 1.
    return "bar " + std::to_string(int(std::max(0., note.At) / _song.Meter) + 1) + " beat " +
           std::to_string(std::fmod(note.At, _song.Meter) + 1).substr(0, 4) + " " + note.Phones +
           ": ";
  }

  // On every strong beat that it sounds on, and where a long one begins, a note has to suit its
  // chord.
  void Weigh(const Note& note) {
    const double strong = _song.Meter == 4 ? 2 : _song.Meter;
    std::vector<double> beats;
    // In a meter of 4 a note from 1.5 to 4.5 is tested at 2 and 4, and at 1.5 as well because it
    // is longer than a beat and begins before the first of them. A note of a beat or less that
    // touches no strong beat is not weighed. The 1e-6 absorbs rounding in the times.
    for (double beat = std::ceil(note.At / strong - 1e-6) * strong; beat < note.End() - 1e-6;
         beat += strong) {
      beats.push_back(beat);
    }
    if (note.Beats > 1 && (beats.empty() || beats[0] > note.At)) beats.push_back(note.At);
    for (const double beat : beats) {
      const Chord& chord = _song.ChordAt(beat);
      ++_verdict.Strong;
      if (chord.Has(note.Pitch)) {
        ++_verdict.InChord;
        // The root belongs to the chord and counts as such, yet it is a fault when the chord also
        // has the major seventh, a semitone away.
        Require(!chord.HasMajorSeventh() || note.Pitch % 12 != chord.Root,
                PlaceOf(note) + "the root rubs on the major seventh");
      } else if (chord.Has(note.Pitch + 11)) {
        Require(false, PlaceOf(note) + "a semitone above a tone of the chord");
      } else {
        ++_verdict.Colours;
      }
    }
  }

  bool IsStrong(double beat) const {
    // The 1e-6 goes in before the remainder is taken, so a beat just short of 2 wraps round to
    // nearly 0 and still counts.
    return std::fmod(std::max(0., beat) + 1e-6, _song.Meter == 4 ? 2 : _song.Meter) < 1e-3;
  }

  // "a", "the" and "of", and what is said like the first in "again".
  static bool IsWeak(const std::string& phones) {
    return phones == "AH" || phones == "DH-AH" || phones == "AH-V";
  }

  void Follow() {
    double breathFrom = 0;
    const Note* last = nullptr;
    for (const Note& note : _song.Sung) {
      Weigh(note);
      ++_verdict.Notes;
      _verdict.Lowest = std::min(_verdict.Lowest, note.Pitch);
      _verdict.Highest = std::max(_verdict.Highest, note.Pitch);
      Require(!last || note.At > last->End() - 1e-6, PlaceOf(note) + "begins too early");
      // A weak syllable may stand on a strong beat if it is shorter than one beat.
      Require(!IsWeak(note.Phones) || !IsStrong(note.At) || note.Beats < 1,
              PlaceOf(note) + "stresses a weak syllable");
      // More than 0.2 seconds of silence starts a new breath. A leap across such a pause is not
      // counted, so `Joined`, `Steps` and `WidestLeap` speak of notes within one breath. A
      // repeated note counts as a step.
      if (!last || _song.Seconds(note.At) - _song.Seconds(last->End()) > 0.2) {
        breathFrom = _song.Seconds(note.At);
      } else {
        const int leap = std::abs(note.Pitch - last->Pitch);
        ++_verdict.Joined;
        _verdict.Steps += leap <= 2;
        _verdict.WidestLeap = std::max(_verdict.WidestLeap, leap);
      }
      _verdict.LongestBreath =
          std::max(_verdict.LongestBreath, _song.Seconds(note.End()) - breathFrom);
      last = &note;
    }
  }

  // The longest figure, of rhythm and direction, that comes twice in the first chorus.
  void FindHook() {
    const auto chorus = std::ranges::find(_song.Sections, "chorus", &Section::Name);
    // Without a chorus `HookNotes` stays 0, which `Pass` reports as a fault.
    if (chorus == _song.Sections.end()) return;
    const double end = chorus + 1 == _song.Sections.end() ? _song.Beats() : (chorus + 1)->At;
    std::vector<const Note*> notes;
    for (const Note& note : _song.Sung) {
      // Begins a beat early so that the upbeat of the chorus belongs to it.
      if (note.At >= chorus->At - 1 && note.At < end) notes.push_back(&note);
    }
    const auto isAlike = [&](std::size_t a, std::size_t b) {
      const auto way = [&](std::size_t i) {
        const int step = notes[i + 1]->Pitch - notes[i]->Pitch;
        // Just the direction, as -1, 0 or 1: a figure that comes back with wider or narrower steps
        // still matches.
        return (step > 0) - (step < 0);
      };
      const double apartA = notes[a + 1]->At - notes[a]->At;
      const double apartB = notes[b + 1]->At - notes[b]->At;
      return std::abs(apartA - apartB) < 1e-6 && way(a) == way(b);
    };
    for (std::size_t a = 0; a < notes.size(); ++a) {
      for (std::size_t b = a + 1; b < notes.size(); ++b) {
        std::size_t length = 0;
        // `length` counts steps between notes, so the figure has one note more. The second
        // condition stops the first figure at note `b`, which both may share: with `a` 0 and `b`
        // 4, notes 0 to 4 and 4 to 8 can match and give 5.
        while (b + length + 1 < notes.size() && a + length + 1 < b + 1 &&
               isAlike(a + length, b + length)) {
          ++length;
        }
        _verdict.HookNotes = std::max(_verdict.HookNotes, static_cast<int>(length) + 1);
      }
    }
  }

  const Song& _song;
  Verdict _verdict;
};

}  // namespace

Verdict Judge(const Song& song) {
  return JudgeOfSong(song).Pass();
}

std::string OpeningOf(const Song& song) {
  const auto lead = song.Led.find("lead");
  // The lead opens the song if it starts before the singing or there is none; at a tie the sung
  // notes are taken. A lead that is there must have at least one note.
  const bool isLed =
      lead != song.Led.end() && (song.Sung.empty() || lead->second[0].At < song.Sung[0].At);
  const std::vector<Note>& notes = isLed ? lead->second : song.Sung;
  std::string opening;
  for (std::size_t i = 1; i < std::min<std::size_t>(5, notes.size()); ++i) {
    // Pitches 60, 62, 62 at beats 0, 1 and 1.5 give "2:12 0:6 ": semitones, then twelfths of a
    // beat. Being differences, they are the same in any key. At most five notes are used, and
    // fewer than two give an empty text.
    opening += std::to_string(notes[i].Pitch - notes[i - 1].Pitch) + ":" +
               std::to_string(std::lround((notes[i].At - notes[i - 1].At) * 12)) + " ";
  }
  return opening;
}

}  // namespace Zorvan::Studio::Band
