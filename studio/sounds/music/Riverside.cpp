/*
 * Writes a looping waltz of 24 bars: 16 for the flute's song, then eight for the piano, over
 * guitar, bass and drums.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// Water goes by, in three.
const Commission tune("sound/bgm/riverside", [](Work& work) {
  Tune tune(work.Roll, 104, 3,
            "G D Em7 Bm7 CM7 G Am7 D7 G D Em7 Bm7 CM7 D7 G G CM7 D Bm7 Em7 Am7 Bm7 CM7 Dsus");
  const char* song =
      "B4 D5 G5 | F#5:2 D5 | E5 G5 B5 | A5:2 F#5 | G5:1.5 E5:.5 C5 | D5:2 B4 | C5 E5 G5 | F#5:3 | "
      "B4 D5 G5 | A5:2 F#5 | G5 B5 D6 | B5:2 A5 | G5:1.5 E5:.5 G5 | A5:1.5 G5:.5 F#5 | G5:3 | -:3 "
      "| ";
  const char* ripples =
      "E5 G5 B5 | A5:3 | D5 F#5 A5 | G5:3 | C5 E5 A5 | F#5 A5 B5 | G5:2 E5 | D5:3 | ";
  tune.Melody(Flute, 0, song, 0.55f, 0.15f).Melody(Piano, 16, ripples, 0.65f);
  // Six steps in three beats make half beats. The bass holds its root through the bar, and the
  // shaker leaves the first beat to it.
  tune.Pattern(Guitar, 3, "1 3 4 6 4 3", 0.4f, -0.35f).Pattern(Bass, 2, "1 _ _", 0.45f);
  tune.Drums("- s s", 0.2f);
  tune.Recording().Echo(0.45f, 0.55f).Write(work, "Minamo/bgm/riverside.ogg", 0.6f);
});

}  // namespace
}  // namespace Zorvan::Studio
