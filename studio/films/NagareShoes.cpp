// An advertisement for the shoemaker by the river: one walk, from the morning into the night.
#include "studio/films/Film.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;

// Close to the ground, beside the feet.
Scene AlongTheRiver(const char* hour, float from, const Outfit& one, const Outfit& other) {
  // The walk covers 4.4 in 4 seconds, towards smaller z. The next scene must start where this one
  // ends: 121 - 4.4 = 116.6, and then 112.2.
  const float to = from - 4.4f;
  // Eyes and targets move by the same 4.4, so the camera keeps pace beside the feet. The second
  // walker is .5 behind and begins .35 into the motion, which keeps the steps from falling
  // together.
  return {.Place = {"Riverside", "riverside", hour},
          .Seconds = 4,
          .Eyes = {{-5.2, .34, from - 2.3f}, {-5.3, .3, to - 2.3f}},
          .Targets = {{-7.4, .42, from - .3f}, {-7.4, .42, to - .3f}},
          .FieldOfView = 27,
          .Roles = {{one, {{-7.1, 0, from}, {-7.1, 0, to}}},
                    {other, {{-7.9, 0, from + .5f}, {-7.9, 0, to + .5f}}, "walk", 0, .35f}},
          .Dissolve = .6f};
}

std::vector<Scene> Scenes() {
  std::vector<Scene> scenes{AlongTheRiver("day", 121, Nana, Kai),
                            AlongTheRiver("dusk", 116.6f, Mio, Sora),
                            AlongTheRiver("night", 112.2f, Yuna, Riku)};
  // Nothing comes before the first scene, so it fades in where the others dissolve.
  scenes.front().Dissolve = 0;
  scenes.front().FadeIn = .5f;
  scenes.back().Words = {"まだ、歩ける夜。", "NAGARE SHOES  ·  RIVERSIDE", .3f, .62f, .2f};
  scenes.back().FadeOut = .8f;
  return scenes;
}

Track Music(Dice& roll) {
  // Six bars of 2 seconds fill the three scenes, two bars for each hour.
  Tune tune(roll, 120, 4, "Dm7 G7 CM7 Am7 Dm7 G7", 1.5f);
  const char* stroll =
      "D5:.5 F5:.5 A5 C6:.5 A5:.5 F5 | B5:1.5 G5:.5 D5:2 | E5:.5 G5:.5 B5 E6:.5 D6:.5 B5 | "
      "C6:1.5 A5:.5 E5:2 | F5:.5 A5:.5 C6 D6:.5 C6:.5 A5 | G5:4 |";
  tune.Melody(Flute, 0, stroll, .5f).Melody(Marimba, 0, stroll, .3f, -.3f);
  tune.Pattern(Guitar, 4, "- * - * - * - *", .22f, -.3f).Pattern(Bass, 2, "1 3 5 3", .6f);
  tune.Drums("k s cs s k s cs s", .3f);
  return tune.Recording().Echo(.25f, .35f);
}

const Commission film = MakeFilm("nagare_shoes", Scenes(), Music);

}  // namespace
}  // namespace Zorvan::Studio
