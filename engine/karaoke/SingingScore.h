#pragma once

#include <vector>

#include "engine/karaoke/SingingMarks.h"

namespace Zorvan {

// Marks a singer from 0 to 100. Loudspeaker and microphone take their time, wireless ones a quarter
// of a second; so what was sung counts from where it fits the melody best.
class SingingScore {
 public:
  explicit SingingScore(const List<SongNote>& notes);

  // What was heard at this time of the song, in hertz, or 0; as often as `SingerPitch` says, in
  // order. `key` is how many semitones higher the song plays.
  void Hear(int32_t at, float hertz, int key = 0);

  // Of all notes that have passed: silence heard at the song's end completes it.
  float Points() const { return Best().Points(); }
  bool HasSung() const { return Best().HasSung(); }
  // How late the singer is heard, in milliseconds.
  int32_t Delay() const;

 private:
  const SingingMarks& Best() const;

  // The singer as heard without delay, with a short one, and so on.
  std::vector<SingingMarks> _delayed;
};

}  // namespace Zorvan
