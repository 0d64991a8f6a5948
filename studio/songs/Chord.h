#pragma once

#include <string>
#include <vector>

namespace Zorvan::Studio::Band {

struct Chord {
  double At = 0, Beats = 0;
  int Root = 0, Bass = 0;  // semitones above C
  int Key = 0;             // of the song around it, whose white keys are those of C
  std::vector<int> Tones;  // semitones above the root, which comes first
  bool Has(int pitch) const;
  // Whether a note can pass below it: one of its own, or one of the key that rubs on none.
  bool Bears(int pitch) const;
  bool HasMajorSeventh() const { return Tones.size() > 3 && Tones[3] == 11; }
};

// "F#m7/C#", moved by so many semitones.
Chord ReadChord(const std::string& text, int shift);
// Reads "F#", "Bb" or "C" from `at` on and moves that behind it.
int ReadRoot(const std::string& text, std::size_t& at);
// Semitones from C to a letter from A to G.
int StepsTo(char letter);

}  // namespace Zorvan::Studio::Band
