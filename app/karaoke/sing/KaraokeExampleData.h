#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// A point of a melody to be sung; `ctrl` 0 is a pause.
struct MusicNoteData {
  RECORD(MusicNoteData, (int32_t, Ctrl), (int32_t, Msec), (int32_t, Note));

  bool IsSilentNote() const { return Ctrl == 0; }
};

// The melodies of up to four singers.
struct KaraokeExampleData {
  RECORD(KaraokeExampleData, (List<MusicNoteData>, Example1), (List<MusicNoteData>, Example2),
         (List<MusicNoteData>, Example3), (List<MusicNoteData>, Example4));
};

}  // namespace Zorvan
