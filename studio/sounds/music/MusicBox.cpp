/*
 * Writes a looping lullaby of 16 bars, for one instrument that plays both the melody and the
 * chords beneath it.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// The firefly's lullaby.
const Commission tune("sound/bgm/music_box", [](Work& work) {
  Tune tune(work.Roll, 92, 3, "C G7 C F C G7 C C F C Dm7 G7 C F G7 C");
  const char* lullaby =
      "E6 G6 E6 | D6:2 F6 | E6 C6 E6 | A6:3 | G6 E6 C6 | D6 F6 B5 | C6:3 | -:2 G6 | "
      "A6 C7 A6 | G6:2 E6 | F6 A6 F6 | D6:3 | E6 G6 C7 | A6:2 F6 | D6:1.5 E6:.5 D6 | C6:3 | ";
  // On a plain C the "4" is the root an octave up, on G7 it is the seventh.
  tune.Melody(MusicBox, 0, lullaby, 0.6f).Pattern(MusicBox, 4, "1 3 4", 0.4f, -0.3f);
  tune.Recording().Echo(0.4f, 0.6f).Write(work, "Room/bgm/music_box.ogg", 0.6f);
});

}  // namespace
}  // namespace Zorvan::Studio
