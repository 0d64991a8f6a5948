#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// It is heard over the plaza's tune, and so keeps to that one's key and pace.
const Commission tune("sound/field/jukebox", [](Work& work) {
  Tune tune(work.Roll, 108, 4, "D6 Bm7 D6 Asus D6 Bm7 Asus D6");
  const char* groove =
      "A5:.5 B5:.5 -:.5 D6 B5:.5 A5 | F#5:.5 A5:.5 -:.5 B5:1.5 - | "
      "A5:.5 B5:.5 -:.5 D6 E6:.5 F#6 | E6:1.5 D6:.5 E6 - | "
      "F#6:.5 E6:.5 -:.5 D6 B5:.5 A5 | B5:.5 D6:.5 -:.5 F#5:1.5 - | "
      "E5:.5 A5:.5 B5:.5 E6 D6:.5 B5 | D6:2 -:2 | ";
  tune.Melody(Piano, 0, groove, 0.6f).Melody(Bell, 0, groove, 0.15f);
  tune.Pattern(Guitar, 4, "- * - * - * - *", 0.2f).Pattern(Bass, 2, "1 - 1 3 - 1 3 1", 0.7f);
  tune.Drums("ks s kcs s ks s kcs cs", 0.5f);
  tune.Recording().Echo(0.15f, 0.3f).Write(work, "Street/field/jukebox.ogg", 0.4f);
});

}  // namespace
}  // namespace Zorvan::Studio
