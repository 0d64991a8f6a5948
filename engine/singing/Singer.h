#pragma once

#include <string>
#include <vector>

#include "engine/karaoke/SongSheet.h"
#include "engine/singing/SingingVoice.h"

namespace Zorvan {

struct SungNote {
  double Start, Length;  // in seconds; the vowel begins on `Start`, its consonants before it
  float Pitch;           // 69 is 440 Hz
  std::string Phones;    // "K-AE-T"
};

// What a singer has to sing of a song, `key` semitones higher. The voices 1 and 2 are the choir's,
// below the melody, and rest where there is no choir.
std::vector<SungNote> NotesOf(const SongSheet& sheet, float key = 0, std::size_t voice = 0);

// A voice made by code alone, hundreds of times as fast as it sings: mono, 48 kHz, from the time 0.
constexpr int SingerRate = 48'000;
std::vector<float> Sing(const std::vector<SungNote>& notes, const SingingVoice& voice);

// The same by several people, who differ a little in tune, time and mouth.
std::vector<float> SingTogether(const std::vector<SungNote>& notes, const SingingVoice& voice,
                                int people);

}  // namespace Zorvan
