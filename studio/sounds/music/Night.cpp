/*
 * Writes a loop of 12 bars, in which a sparse melody hangs over held strings and slow keys.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// Few notes, far apart, like stars.
const Commission tune("sound/bgm/night", [](Work& work) {
  Tune tune(work.Roll, 60, 4, "DbM7 Ab9 Bbm7 GbM7 Ebm7 Fm7 GbM7 Absus DbM7 Fm7 GbM7 Absus");
  const char* stars =
      "F5:2 Ab5 C6 | Bb5:3 Eb5 | F5:2 Db6:2 | Bb5:4 | Gb5:2 Bb5 Db6 | C6:2 Ab5:2 | "
      "F5 Gb5 Bb5:2 | Ab5:4 | F6:2 C6:2 | Eb6:2 Ab5:2 | Db6 Bb5 F5:2 | Eb5:4 | ";
  tune.Melody(Bell, 0, stars, 0.5f, 0.2f);
  // At 60 beats a minute the strings' single step lasts four seconds, and each tone of the keys
  // one.
  tune.Pattern(Strings, 3, "*", 0.25f).Pattern(SoftKeys, 4, "1 _ 3 _ 4 _ 2 _", 0.2f, -0.4f);
  tune.Recording().Echo(0.8f, 0.95f).Write(work, "Hoshimi/bgm/night.ogg", 0.6f);
});

}  // namespace
}  // namespace Zorvan::Studio
