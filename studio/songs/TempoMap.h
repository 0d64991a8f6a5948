#pragma once

#include <vector>

namespace Zorvan::Studio::Band {

// Where in time the beats of a song lie.
class TempoMap {
 public:
  // From this beat on, in beats a minute; `reached` at the beat `until`, if that is another tempo.
  void Set(double beat, double tempo, double until, double reached);
  void Set(double beat, double tempo) { Set(beat, tempo, beat, tempo); }

  double TempoAt(double beat) const;
  double SecondsAt(double beat) const;

  // Notes come in pairs, each as long as `Pair` beats, and the second of them begins so far into it.
  double Swing = 0.5, Pair = 0.5;

 private:
  struct Stretch {
    double From, Tempo, Rise, Seconds;  // `Rise` is the change of the tempo in a beat
    double SecondsAt(double beat) const;
  };
  const Stretch& At(double beat) const;

  std::vector<Stretch> _stretches;
};

}  // namespace Zorvan::Studio::Band
