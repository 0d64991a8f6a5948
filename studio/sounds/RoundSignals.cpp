// The jingles around a round on Pumpkin Lane.
#include "studio/frame/Work.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

// On tiptoe, and off.
const Commission roundBegins("sound/round_begins", [](Work& work) {
  // Three chords, and three bars in each melody. Counting a note or rest without a number as one
  // beat, each bar adds up to four; an edit should keep that sum.
  Tune tune(work.Roll, 168, 4, "Am E7 Am", .9f);
  tune.Melody(MusicBox, 0,
              "A4:.5 C5:.5 E5:.5 A5:.5 G#5:1 - | E5:.5 G#5:.5 B5:.5 D6:.5 C6 B5 | A5:1 E6:1 A6:2");
  tune.Melody(Marimba, 0, "A3 - E4 - | B3 - E4 - | A3 E4 A4:2", .7f);
  tune.Drums("k-s-k-s-", .5f);
  tune.Recording().Echo(.25f, .4f).Write(work, "Basics/Halloween2023/Ingame/Sound/game_start.ogg",
                                         .45f);
});

// Four chords carry four bars. The first two bars share one figure, a step higher the second time,
// and the last two rest on A.
const Commission roundIsOver("sound/round_is_over", [](Work& work) {
  Tune tune(work.Roll, 132, 4, "F G A A", 1.6f);
  tune.Melody(Bell, 0, "A5:.5 C6:.5 F6 C6 A5 | B5:.5 D6:.5 G6 D6 B5 | C#6:.5 E6:.5 A6:3 | A6:4");
  tune.Pattern(Marimba, 4, "1 2 3 2 1 2 3 2", .6f);
  tune.Pattern(SoftKeys, 3, "* _ _ _", .5f);
  tune.Drums("k-s-kks-", .4f);
  // The recording is taken only after all parts are in.
  tune.Recording().Echo(.25f, .5f).Write(work, "Basics/Halloween2023/Ingame/Sound/result.ogg",
                                         .42f);
});

}  // namespace
}  // namespace Zorvan::Studio
