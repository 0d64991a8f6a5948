#pragma once

#include <string_view>

#include "studio/frame/Dice.h"
#include "studio/sounds/Instruments.h"

namespace Zorvan::Studio {

// A piece of music that goes round: a chord for each bar, and parts that play over them.
//   Tune tune(work.Roll, 96, 4, "C Am7 F G7");
//   tune.Melody(Flute, 0, "E5:2 G5 -  | A5:1.5 G5:.5 E5:2");
//   tune.Pattern(Guitar, 3, "1 3 2 3 4 3 2 3");
class Tune {
 public:
  // Chords are a root and one of m, 7, m7, M7, 9, 6, sus or nothing. With some seconds to fade away
  // in, it is played once and ends.
  Tune(Dice& roll, float beatsPerMinute, int beatsPerBar, std::string_view chords,
       float secondsToFade = 0);

  // Notes with their length in beats, one unless it is given; "-" rests, "|" checks the bar line.
  Tune& Melody(Instrument instrument, int firstBar, std::string_view notes, float level = 1,
               float side = 0);
  // Divides every bar evenly: a digit plays that tone of the chord, counted upwards from its root
  // in `octave`; "*" all of them; "_" holds; "-" rests.
  Tune& Pattern(Instrument instrument, int octave, std::string_view steps, float level,
                float side = 0);
  // Likewise: "k" kick, "s" shaker, "c" clap.
  Tune& Drums(std::string_view steps, float level);
  Track& Recording() { return _track; }

 private:
  using Chord = std::vector<float>;

  // Never quite on the beat, never twice as loud.
  void Play(float beat, const Sound& sound, float level, float side);

  Dice& _roll;
  float _beat;
  int _beatsPerBar;
  std::vector<Chord> _chords;
  Track _track;
};

}  // namespace Zorvan::Studio
