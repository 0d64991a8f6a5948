/*
 * Writes a looping waltz of 16 bars, in which a melody, broken guitar chords and held strings
 * share one track before the echo is added.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// Drops on glass, under the moon.
const Commission tune("sound/bgm/conservatory", [](Work& work) {
  Tune tune(work.Roll, 76, 3, "Am7 FM7 CM7 G6 Dm7 Am7 Esus E7 FM7 G6 Em7 Am7 Dm7 FM7 Esus E");
  // Sixteen bars, one for each chord; the G#5 falls on E7, whose third it is.
  const char* drops =
      "E5:2 A5 | A5 G5 E5 | G5:2 B5 | B5 A5 E5 | F5:2 A5 | G5 E5 C5 | B4:3 | G#5:3 | "
      "A5:2 C6 | B5:2 D6 | B5 G5 E5 | A5:3 | F5 A5 C6 | E6:2 C6 | B5:3 | -:3 | ";
  tune.Melody(MusicBox, 0, drops, 0.55f, 0.2f);
  tune.Pattern(Guitar, 3, "1 3 4 6 7 6", 0.3f, -0.3f).Pattern(Strings, 3, "*", 0.15f);
  tune.Recording().Echo(0.7f, 0.9f).Write(work, "Minamo/bgm/conservatory.ogg", 0.6f);
});

}  // namespace
}  // namespace Zorvan::Studio
