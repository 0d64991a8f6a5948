#pragma once

#include <vector>

#include "studio/songs/Chord.h"

namespace Zorvan::Studio::Band {

// The lowest pitch from `lowest` on that is this many semitones above some C.
inline int From(int lowest, int steps) {
  return lowest + ((steps - lowest) % 12 + 12) % 12;
}

// Lays chords for a player whose hands move as little as they can.
class Voicing {
 public:
  explicit Voicing(int lowest) : _lowest(lowest) {}
  const std::vector<int>& Of(const Chord& chord);

 private:
  int _lowest;
  std::vector<int> _last;
};

// The n-th tone of the chord's triad from the root above `lowest`, counted from 1.
int TriadTone(const Chord& chord, int lowest, int n);

// A bass note of `chord` from which it is a step to that of the next one.
int LeadTo(const Chord& next, const Chord& chord, int lowest);

}  // namespace Zorvan::Studio::Band
