/*
 * Writes a slow loop of 16 bars: eight for the piano's melody and eight for the guitar's answer,
 * over keys, bass and drums.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// A slow afternoon at home.
const Commission tune("sound/bgm/my_room", [](Work& work) {
  Tune tune(work.Roll, 78, 4, "FM7 Dm7 Gm7 C7 Am7 Dm7 BbM7 C7 BbM7 Am7 Gm7 FM7 BbM7 Am7 Gm7 Csus");
  const char* sofa =
      "A4 C5:.5 E5:2.5 | D5:.5 C5:.5 A4:3 | Bb4 D5:.5 F5:2.5 | E5:.5 D5:.5 G4:3 | "
      "C5 E5:.5 G5:2.5 | F5:.5 E5:.5 D5:2 A4 | D5:1.5 F5:.5 A5 F5 | G5:3 - | ";
  const char* tea =
      "- F5:.5 A5:.5 F5 D5 | E5:1.5 C5:2.5 | - D5:.5 F5:.5 D5 Bb4 | C5:1.5 A4:2.5 | "
      "- D5:.5 F5:.5 A5:2 | G5:1.5 E5:.5 C5:2 | D5 Bb4 A4 G4 | G4:3 - | ";
  tune.Melody(Piano, 0, sofa, 0.65f).Melody(Guitar, 8, tea, 0.7f, 0.25f);
  // The second chord comes after three half beats and holds for five, just where the long note of
  // the melody's first bar begins.
  tune.Pattern(SoftKeys, 3, "* _ _ * _ _ _ _", 0.2f, -0.25f);
  tune.Pattern(Bass, 2, "1 _ _ - - 3 _ -", 0.45f).Drums("k s cs s - ks cs s", 0.17f);
  tune.Recording().Echo(0.35f, 0.45f).Write(work, "Room/bgm/my_room.ogg", 0.6f);
});

}  // namespace
}  // namespace Zorvan::Studio
