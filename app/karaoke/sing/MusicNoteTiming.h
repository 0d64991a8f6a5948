#pragma once

#include <algorithm>
#include <cstdlib>
#include <vector>

namespace Zorvan {

// A note, from its first to its last millisecond; 69 is 440 Hz.
struct MusicNoteTiming {
  int Note = 0, Start = 0, End = 0;

  bool operator==(const MusicNoteTiming&) const = default;
};

// None when nothing sounds at this time.
inline const MusicNoteTiming* FirstOrDefaultNoteByTime(const std::vector<MusicNoteTiming>& notes,
                                                       int time) {
  for (const MusicNoteTiming& note : notes) {
    if (note.Start <= time && time <= note.End) return &note;
  }
  return nullptr;
}

// Of equally near ones the earliest. The list isn't empty.
inline MusicNoteTiming FindNearestNoteFromSampleNote(const std::vector<MusicNoteTiming>& notes,
                                                     const MusicNoteTiming& sampleNote) {
  return *std::ranges::min_element(
      notes, {}, [&](const MusicNoteTiming& note) { return std::abs(note.Note - sampleNote.Note); });
}

}  // namespace Zorvan
