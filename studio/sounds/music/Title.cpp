/*
 * Writes a looping tune of 16 bars, with a piano melody in two halves over broken chords, strings
 * and bass.
 */
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// The city wakes up at dusk.
const Commission tune("sound/bgm/title", [](Work& work) {
  Tune tune(work.Roll, 84, 4, "FM7 G6 Em7 Am7 Dm7 G7 C9 C7 FM7 G7 Em7 Am7 Dm7 Em7 FM7 Gsus");
  const char* first =
      "A5:1.5 G5:.5 E5 C5 | D5:1.5 E5:.5 G5:2 | G5:1.5 E5:.5 D5 B4 | C5 E5:3 | "
      "F5:1.5 E5:.5 D5 A4 | B4 D5 G5 F5 | E5:3 D5:.5 E5:.5 | G5:3 - | ";
  const char* second =
      "A5 C6 E6:1.5 C6:.5 | D6:1.5 B5:.5 G5:2 | B5 G5 E5 G5 | A5:3 G5 | "
      "F5 A5 C6:1.5 A5:.5 | G5 B5 D6:2 | C6:1.5 A5:.5 E5 F5 | G5:4 | ";
  // The bell doubles the second half note for note, but Play rolls a delay for each sound, so the
  // two seldom strike at quite the same moment.
  tune.Melody(Piano, 0, first, 0.8f)
      .Melody(Piano, 8, second, 0.7f)
      .Melody(Bell, 8, second, 0.2f, 0.4f);
  tune.Pattern(Piano, 3, "1 3 5 6 7 6 5 3", 0.3f, -0.3f).Pattern(Strings, 4, "*", 0.16f, 0.3f);
  tune.Pattern(Bass, 2, "1 _ _ 3", 0.45f);
  tune.Recording().Echo(0.5f, 0.7f).Write(work, "Basics/bgm/title.ogg", 0.6f);
});

}  // namespace
}  // namespace Zorvan::Studio
