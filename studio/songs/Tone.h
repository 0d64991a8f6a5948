#pragma once

#include "studio/songs/Wave.h"

namespace Zorvan::Studio::Band {

// One note as an instrument plays it.
struct Tone {
  double At, Seconds;
  float Hertz, Velocity;  // the latter from 0 to 1
  float Side = 0;         // from -1, left, to 1
  float From = 0;         // the pitch that it glides from, if any
  int Bend = 0;           // so many semitones below it begins
  bool Falls = false;     // away from its pitch at the end

  // How far off its pitch it is after so many seconds, in semitones.
  float Off(float seconds) const;
  bool IsBent() const { return Bend || Falls; }
};

// The samples that a tone fills.
struct Span {
  Span(const Stereo& out, double at, double seconds);
  std::size_t First, Count;
};

struct Sides {
  explicit Sides(float side)
      : Left(std::cos((side + 1) * Pi / 4)), Right(std::sin((side + 1) * Pi / 4)) {}
  float Left, Right;
};

// Room for the samples of one tone, which the next one on this thread takes over: to ask the system
// for it costs more than to play the tone. Every sample has to be written.
std::vector<float>& RoomFor(const Span& span);

// Adds a tone that was made at its pitch throughout: it is bent like a record by the finger.
void Lay(Stereo& out, const Tone& tone, const std::vector<float>& sound);

// A table of a turn; `turns` may be any number that is not negative.
float Sine(float turns);

}  // namespace Zorvan::Studio::Band
