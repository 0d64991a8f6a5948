#pragma once

#include <vector>

#include "engine/karaoke/SongSheet.h"

namespace Zorvan {

// Marks a singer from 0 to 100: whether the notes are hit, in any octave, and reached in time; how
// steady they are; whether long ones are held to their end, and swing.
class SingingMarks {
 public:
  explicit SingingMarks(const List<SongNote>& notes);

  // What was sung at this time of the song, where 69 is 440 Hz, or none; in order.
  void Hear(int32_t at, float pitch, bool isSung);

  // Of all notes that have passed.
  float Points() const;
  // How much was sung at the pitch of its note.
  float Right() const { return _right; }
  // Whether there was more than what a microphone picks up of a room.
  bool HasSung() const { return _sung.Reached > 0.1f * _sung.Possible; }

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
  float Fullness(const Note& note, float middle) const;
  float Middle();
  float Timing(const Note& note, float middle) const;
  float Held(const Note& note, float middle) const;
  void JudgeCourse(const Note& note, float middle, float weight, float melody);

  std::vector<Note> _notes;
  std::size_t _next = 0;
  std::vector<Moment> _moments;  // of the next note, so far
  std::vector<float> _sorted;
  float _right = 0;
  Mark _sung, _tune, _timing, _steady, _held, _vibrato;
};

}  // namespace Zorvan
