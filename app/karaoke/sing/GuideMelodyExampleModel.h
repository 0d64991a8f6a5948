#pragma once

#include <algorithm>
#include <vector>

#include "app/karaoke/sing/KaraokeExampleData.h"
#include "app/karaoke/sing/MusicNoteTiming.h"

namespace Zorvan {

struct NoteRange {
  float From = 0, To = 0;

  bool Between(float target) const { return From <= target && target <= To; }
  float Clamp(float target) const { return target > To ? To : std::max(target, From); }
  // A melody of a single pitch lies in the middle.
  float Evaluate(float target) const {
    return To > From ? (target - From) / (To - From) : 0.5f;
  }
};

// Where a note is drawn: 0 is now, -1 and 1 are the edges of what is shown.
struct MusicDrawInfo {
  int Note = 0;
  float Pos = 0, EndPos = 0;
  int StartTime = 0, EndTime = 0;
};

// One melody of a song, and what of it is near now.
class GuideMelodyExampleModel {
 public:
  // Milliseconds before and after now.
  static constexpr float WINDOW_TIME = 4'000;

  GuideMelodyExampleModel(const List<MusicNoteData>& notes, int key);

  bool IsReady() const { return !_musicNoteTimings.empty(); }
  Zorvan::NoteRange NoteRange() const { return _noteRange; }

  void UpdatePlay(float time);
  const std::vector<MusicDrawInfo>& GetDrawInfos() const { return _musicDrawInfos; }
  const MusicNoteTiming* FirstOrDefaultNoteByTime(int time) const;
  static MusicDrawInfo GetDrawInfo(const MusicNoteTiming& noteTiming, float time);

 private:
  // In the order in which they sound.
  std::vector<MusicNoteTiming> _musicNoteTimings;
  std::vector<MusicDrawInfo> _musicDrawInfos;
  Zorvan::NoteRange _noteRange;
  std::size_t _passNoteIndex = 0;
  float _timeMS = 0;
};

}  // namespace Zorvan
