/*
 * Turns the points of a melody into notes with a start and an end, once, and then picks for each
 * moment the notes near it. Both lookups rely on the notes lying in order of time.
 */
#include "app/karaoke/sing/GuideMelodyExampleModel.h"

#include <limits>

namespace Zorvan {

GuideMelodyExampleModel::GuideMelodyExampleModel(const List<MusicNoteData>& notes, int key) {
  int lowest = std::numeric_limits<int>::max(), highest = -lowest;
  bool isSounding = false;
  for (const MusicNoteData& point : notes) {
    // The key moves sounding points alone; values of 0 and below keep their meaning.
    const int note = point.Note > 0 ? point.Note + key : point.Note;
    if (point.Note > 0) lowest = std::min(lowest, note), highest = std::max(highest, note);
    if (point.IsSilentNote()) {
      isSounding = false;
    } else if (isSounding && _musicNoteTimings.back().Note == note) {
      // Points of one pitch grow into one note: 60 at 1000, 1100 and 1200 becomes 1000 to 1200. A
      // silent point between them makes two notes of it.
      _musicNoteTimings.back().End = point.Msec;
    } else {
      _musicNoteTimings.push_back({note, point.Msec, point.Msec});
      isSounding = true;
    }
  }
  _noteRange = {static_cast<float>(lowest), static_cast<float>(highest)};
}

MusicDrawInfo GuideMelodyExampleModel::GetDrawInfo(const MusicNoteTiming& noteTiming, float time) {
  // At time 10000 a note from 12000 to 14000 lies at 0.5 to 1.
  return {noteTiming.Note, (noteTiming.Start - time) / WINDOW_TIME,
          (noteTiming.End - time) / WINDOW_TIME, noteTiming.Start, noteTiming.End};
}

const MusicNoteTiming* GuideMelodyExampleModel::FirstOrDefaultNoteByTime(int time) const {
  // The first note that hasn't ended before this time; if it starts later, the time falls into a
  // gap and there is none.
  const auto note = std::ranges::lower_bound(_musicNoteTimings, time, {}, &MusicNoteTiming::End);
  return note != _musicNoteTimings.end() && note->Start <= time ? &*note : nullptr;
}

void GuideMelodyExampleModel::UpdatePlay(float time) {
  // The index only moves forward below, so a song that went back has to search from its beginning
  // again.
  if (_timeMS > time) _passNoteIndex = 0;
  _timeMS = time;
  _musicDrawInfos.clear();
  for (std::size_t i = _passNoteIndex; i < _musicNoteTimings.size(); ++i) {
    const MusicNoteTiming& note = _musicNoteTimings[i];
    if (note.Start > time + WINDOW_TIME) break;
    // The next update starts at the last note that has left the window, not at the first of the
    // song.
    if (note.End < time - WINDOW_TIME) _passNoteIndex = i;
    _musicDrawInfos.push_back(GetDrawInfo(note, time));
  }
}

}  // namespace Zorvan
