/*
 * Writes a looping tune of 24 bars: a melody, a second one, and the first again with softer
 * voices, over keys, bass and drums.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// A stroll among shops.
const Commission tune("sound/bgm/plaza", [](Work& work) {
  // The last eight chords repeat the first eight, which lets `stroll` return at bar 16 unchanged.
  // The jukebox plays over this tune, so a new key or pace here has to be carried over to
  // Jukebox.cpp.
  Tune tune(work.Roll, 108, 4,
            "DM7 Bm7 Em7 A7 F#m7 Bm7 GM7 A7 GM7 A7 F#m7 Bm7 Em7 A7 D6 Asus DM7 Bm7 Em7 A7 F#m7 Bm7 "
            "GM7 A7");
  const char* stroll =
      "F#5:.5 A5:.5 -:.5 A5:.5 B5:.5 A5:.5 F#5 | D5:.5 F#5:.5 -:.5 F#5:1.5 - | "
      "G5:.5 B5:.5 -:.5 B5:.5 A5:.5 G5:.5 E5 | C#5:.5 E5:.5 -:.5 A5:1.5 - | "
      "A5:.5 C#6:.5 -:.5 A5:.5 F#5 E5 | D5:.5 F#5:.5 A5:.5 B5:1.5 - | "
      "B5 A5:.5 G5:.5 F#5 D5 | E5:3 - | ";
  const char* window =
      "B4 D5 F#5:2 | E5:1.5 G5:.5 E5 C#5 | A4 C#5 E5:2 | D5:1.5 F#5:.5 D5 B4 | "
      "G4 B4 E5 G5 | G5:1.5 F#5:.5 E5 C#5 | D5:4 | -:4 | ";
  tune.Melody(Marimba, 0, stroll, 0.7f).Melody(Flute, 8, window, 0.55f, 0.2f);
  tune.Melody(Marimba, 16, stroll, 0.5f).Melody(MusicBox, 16, stroll, 0.22f, 0.4f);
  tune.Pattern(SoftKeys, 4, "* _ - * - - * -", 0.15f, -0.35f);
  tune.Pattern(Bass, 2, "1 _ - 3 3 _ - 1", 0.6f).Drums("ks s cs ks ks s cs s", 0.3f);
  tune.Recording().Echo(0.3f, 0.4f).Write(work, "Minamo/bgm/plaza.ogg", 0.6f);
});

}  // namespace
}  // namespace Zorvan::Studio
