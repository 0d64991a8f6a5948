#pragma once

#include <string>
#include <vector>

#include "studio/songs/Song.h"

namespace Zorvan::Studio::Band {

// What a singing teacher would say of a song on paper. `Faults` is empty if it may pass.
struct Verdict {
  int Notes = 0, Strong = 0, InChord = 0, Colours = 0, Joined = 0, Steps = 0, WidestLeap = 0;
  int Lowest = 127, Highest = 0;
  double LongestBreath = 0;  // in seconds
  int HookNotes = 0;         // of the longest figure of the chorus that comes back in it
  std::vector<std::string> Faults;
};
Verdict Judge(const Song& song);

// How a song begins: the first notes that lead, as steps and lengths, and the first chords. Two
// songs that share this begin alike.
std::string OpeningOf(const Song& song);

}  // namespace Zorvan::Studio::Band
