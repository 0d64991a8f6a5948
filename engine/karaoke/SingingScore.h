#pragma once

#include <vector>

#include "engine/karaoke/SongSheet.h"

namespace Zorvan {

// Marks a singer from 0 to 100: whether the notes are hit, in any octave, and reached in time; how
// steady they are; whether long ones are held to their end, and swing.
class SingingScore {
 public:
  explicit SingingScore(const List<SongNote>& notes);

  // What was sung at this time of the song, in hertz, or 0; as often as `SingerPitch` says, in
  // order. `key` is how many semitones higher the song plays.
  void Hear(int32_t at, float hertz, int key = 0);

  // Of all notes that have passed: silence heard at the song's end completes it.
  float Points() const;

 private:
  struct Note {
    int32_t At, End;
    float Pitch;
  };
  struct Moment {
    int32_t At;
    float Beside;  // the note in semitones, in the nearest octave
    bool IsSung;
  };
  // What was reached of what could be.
  struct Mark {
    void Add(float part, float weight) { Reached += part * weight, Possible += weight; }
    float Reached = 0, Possible = 0;
  };

  void Judge(const Note& note);
  float Tune(const Note& note) const;
  float Middle();
  float Timing(const Note& note, float middle) const;
  float Held(const Note& note, float middle) const;
  void JudgeCourse(const Note& note, float middle, float weight, float melody);

  std::vector<Note> _notes;
  std::size_t _next = 0;
  std::vector<Moment> _moments;  // of the next note, so far
  std::vector<float> _sorted;
  Mark _tune, _timing, _steady, _held, _vibrato;
};

}  // namespace Zorvan
