/*
 * Writes a looping tune of 16 bars whose two melodies take eight bars each, over guitar, bass and
 * drums.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// Trying things on.
const Commission tune("sound/bgm/dressing", [](Work& work) {
  Tune tune(work.Roll, 116, 4, "C6 Am7 Dm7 G7 C6 A7 Dm7 G7 FM7 G7 Em7 A7 Dm7 G7 C6 G7");
  const char* mirror =
      "E5:.5 G5:.5 A5:.5 G5:.5 - E5 | C5:.5 E5:.5 G5:.5 E5:.5 -:2 | F5:.5 A5:.5 C6:.5 A5:.5 - F5 | "
      "D5:.5 F5:.5 B5:.5 G5:.5 -:2 | E5:.5 G5:.5 A5:.5 G5:.5 - C6 | C#6:.5 A5:.5 G5:.5 E5:.5 -:2 | "
      "F5 A5 D6:.5 C6:.5 A5 | G5:2 -:2 | ";
  // Starts at bar 8, right where `mirror` ends.
  const char* twirl =
      "A5:1.5 G5:.5 A5 C6 | B5:1.5 A5:.5 G5:2 | G5:1.5 E5:.5 G5 B5 | A5:3 - | "
      "F5 A5 C6 A5 | G5 B5 D6 B5 | C6:3 - | -:4 | ";
  tune.Melody(Marimba, 0, mirror, 0.7f).Melody(Flute, 8, twirl, 0.4f).Melody(Bell, 8, twirl, 0.15f);
  // Eight steps to four beats make half beats, so the guitar strikes on the second and the fourth
  // beat.
  tune.Pattern(Guitar, 4, "- - * - - - * -", 0.17f, -0.35f).Pattern(Bass, 2, "1 - 3 -", 0.6f);
  tune.Drums("k s cs s k s cs s", 0.25f);
  tune.Recording().Echo(0.25f, 0.35f).Write(work, "Basics/bgm/dressing.ogg", 0.6f);
});

}  // namespace
}  // namespace Zorvan::Studio
