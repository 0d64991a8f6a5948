/*
 * Answers two questions about a song's harmony: which chord sounds at a beat, and which two chord
 * tones the choir sings below a note.
 */
#include "studio/songs/Song.h"

#include <algorithm>

namespace Zorvan::Studio::Band {

const Chord& Song::ChordAt(double beat) const {
  // Finds the first chord that begins later and steps back one, so `Chords` must be sorted and not
  // empty. A beat before the first chord, as in an upbeat, gets the first.
  const auto after = std::ranges::upper_bound(Chords, beat + 1e-6, {}, &Chord::At);
  return after == Chords.begin() ? *after : *std::prev(after);
}

std::vector<int> Song::ChoirBelow(const Note& note) const {
  if (!BarAt(std::max(0., note.At)).Playing->Patterns.contains("choir")) return {};
  const Chord& chord = ChordAt(note.At + std::min(note.Beats, 0.5) / 2);
  std::vector<int> voices;
  // Keeps the choir at least three semitones below: under a 64 over C-E-G it tries 61, then takes
  // 60 and 55.
  int pitch = note.Pitch - 2;
  while (voices.size() < 2) {
    if (chord.Has(--pitch)) voices.push_back(pitch);
  }
  return voices;
}

}  // namespace Zorvan::Studio::Band
