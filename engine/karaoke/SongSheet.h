#pragma once

#include "engine/record/Record.h"

namespace Zorvan {

// What there is to a song besides its sound: whoever shows, dances, lights or sings it reads this.
// All times are whole milliseconds from the beginning of the accompaniment.

// A stretch of a line that is painted as one. `Marks` tells when each of its syllables begins, and
// at last when it ends; `Reading` has as many entries, less one, if it stands above the text.
struct SongPiece {
  RECORD(SongPiece, (String, Text), (List<String>, Reading), (List<int32_t>, Marks));
};

struct SongLine {
  RECORD(SongLine, (int32_t, At), (int32_t, End), (List<SongPiece>, Pieces));
};

// For a synthetic singer: `Phones` as in "K-AE-T". 60 is the middle C. Where a choir sings along,
// `Below` has the pitches of its other voices.
struct SongNote {
  RECORD(SongNote, (int32_t, At), (int32_t, Length), (int32_t, Pitch), (String, Phones),
         (List<int32_t>, Below));
};

// `Energy` runs from 0 to 100, the loudest section of the song.
struct SongSection {
  RECORD(SongSection, (int32_t, At), (String, Name), (int32_t, Energy));
};

struct SongTempo {
  RECORD(SongTempo, (int32_t, At), (float, BeatsPerMinute));
};

struct SongSheet {
  RECORD(SongSheet, (String, Title), (String, TitleRead), (String, Singer), (String, SingerRead),
         (String, Writer), (String, Composer), (String, Language), (String, Genre), (String, Mood),
         (int32_t, Length), (int32_t, BeatsPerBar), (List<int32_t>, Beats),
         (List<SongTempo>, Tempos), (List<SongSection>, Sections), (List<SongLine>, Lines),
         (List<SongNote>, Notes));
};

}  // namespace Zorvan
