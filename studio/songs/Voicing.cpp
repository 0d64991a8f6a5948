/*
 * Chooses the octaves of chord tones and the bass notes between chords. `Of` tries each tone as
 * the lowest voice and keeps the nearest result in `_last`, so its answer depends on the chords
 * before, and the reference it returns changes with the next call.
 */
#include "studio/songs/Voicing.h"

#include <algorithm>
#include <cstdlib>

namespace Zorvan::Studio::Band {

const std::vector<int>& Voicing::Of(const Chord& chord) {
  // The root is left to the bass if there are tones enough without it.
  std::vector<int> tones;
  for (std::size_t i = chord.Tones.size() > 3; i < chord.Tones.size(); ++i) {
    const int tone = (chord.Root + chord.Tones[i]) % 12;
    if (!std::ranges::count(tones, tone)) tones.push_back(tone);
  }
  std::vector<int> best;
  int least = 1000;
  for (const int first : tones) {
    std::vector<int> voices{From(_lowest, first)};
    for (const int tone : tones) {
      if (tone != first) voices.push_back(From(voices[0], tone));
    }
    std::ranges::sort(voices);
    // Draws the lowest voice towards three semitones above `_lowest`. For the first chord nothing
    // else counts; later, movement weighs double.
    int moved = std::abs(voices[0] - _lowest - 3);
    for (std::size_t i = 0; i < std::min(voices.size(), _last.size()); ++i) {
      moved += 2 * std::abs(voices[i] - _last[i]);
    }
    if (moved < least) {
      least = moved;
      best = std::move(voices);
    }
  }
  return _last = best;
}

int TriadTone(const Chord& chord, int lowest, int n) {
  return From(lowest, chord.Root) + chord.Tones[(n - 1) % 3] + 12 * ((n - 1) / 3);
}

int LeadTo(const Chord& next, const Chord& chord, int lowest) {
  const int from = From(lowest, chord.Bass), to = From(lowest, next.Bass);
  const int back = from < to ? -1 : 1;
  // Tries the near side first: from C up to F it tests E, a semitone below F, before the rest.
  for (const int steps : {back, 2 * back, -back, -2 * back}) {
    if (to + steps != from && chord.Bears(to + steps)) return to + steps;
  }
  return from;
}

}  // namespace Zorvan::Studio::Band
