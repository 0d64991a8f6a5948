/*
 * Turns beats into seconds through stretches of steady or evenly changing tempo. `Set` has to be
 * called in order of rising beats, since each stretch takes its starting time from the one before,
 * and at least once before anything is looked up.
 */
#include "studio/songs/TempoMap.h"

#include <cmath>

namespace Zorvan::Studio::Band {

double TempoMap::Stretch::SecondsAt(double beat) const {
  const double beats = beat - From;
  // Integrates the time per beat: from 60 to 120 over 4 beats, `Rise` is 15, which gives ln 2 / 15
  // minutes, about 2.77 s. A steady tempo would divide by zero here.
  const double minutes =
      std::abs(Rise) < 1e-9 ? beats / Tempo : std::log1p(Rise * beats / Tempo) / Rise;
  return Seconds + 60 * minutes;
}

void TempoMap::Set(double beat, double tempo, double until, double reached) {
  const double seconds = _stretches.empty() ? 0 : _stretches.back().SecondsAt(beat);
  const double rise = until > beat ? (reached - tempo) / (until - beat) : 0;
  _stretches.push_back({beat, tempo, rise, seconds});
  // A steady stretch follows the change, or the tempo would go on rising or falling past `until`.
  if (rise != 0) Set(until, reached);
}

const TempoMap::Stretch& TempoMap::At(double beat) const {
  auto at = _stretches.end() - 1;
  while (at != _stretches.begin() && at->From > beat + 1e-9) --at;
  return *at;
}

double TempoMap::TempoAt(double beat) const {
  const Stretch& stretch = At(beat);
  return stretch.Tempo + stretch.Rise * (beat - stretch.From);
}

double TempoMap::SecondsAt(double beat) const {
  const double pair = std::floor(beat / Pair + 1e-9) * Pair;
  const double part = std::max(0., (beat - pair) / Pair);
  // With `Swing` at 2/3 and `Pair` at 0.5, beat 0.25 moves to 0.333, while whole pairs stay in
  // place.
  const double swung = part < 0.5 ? part * 2 * Swing : Swing + (part - 0.5) * 2 * (1 - Swing);
  return At(beat).SecondsAt(pair + swung * Pair);
}

}  // namespace Zorvan::Studio::Band
