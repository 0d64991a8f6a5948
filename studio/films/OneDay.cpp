// A day in the city, for the stage of the forum: the same streets by day, at dusk and by night.
#include "studio/films/Film.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;

// The target is fixed while the caller gives the eyes, so the view stays on the same point at each
// hour.
Scene InTheSquare(const char* hour, std::vector<Vector3> eyes) {
  return {.Place = {"Plaza", "plaza", hour},
          .Seconds = 5,
          .Eyes = std::move(eyes),
          .Targets = {{0, 4.6, 8}},
          .FieldOfView = 50,
          .Dissolve = 1.2f};
}

Scene AtTheRiver(const char* hour, std::vector<Vector3> eyes) {
  return {.Place = {"Riverside", "riverside", hour},
          .Seconds = 5,
          .Eyes = std::move(eyes),
          .Targets = {{0, 4.4, 140}},
          .FieldOfView = 50,
          .Dissolve = 1.2f};
}

std::vector<Scene> Scenes() {
  // Within a place, each path begins where the one before ended, such as {-1, 2.3, -10} between
  // day and dusk. The camera seems to go on in one movement while the hour changes, so a changed
  // end needs the same change in the next start.
  std::vector<Scene> scenes{
      InTheSquare("day", {{-2.4, 2.1, -10}, {-1, 2.3, -10}}),
      InTheSquare("dusk", {{-1, 2.3, -10}, {.4, 2.5, -10}}),
      InTheSquare("night", {{.4, 2.5, -10}, {1.8, 2.7, -10}}),
      AtTheRiver("day", {{0, 2.8, 85}, {0, 3, 90}}),
      AtTheRiver("dusk", {{0, 3, 90}, {0, 3.3, 95}}),
      AtTheRiver("night", {{0, 3.3, 95}, {0, 4, 100}}),
  };
  scenes.front().Dissolve = 0;
  scenes.front().FadeIn = 1;
  // The two cross the square in opposite directions. The other scenes have no roles.
  scenes.front().Roles = {{Nana, {{-4, 0, -2.2}, {2, 0, -1.8}, {6, 0, -1.2}}},
                          {Kai, {{3, 0, -.4}, {-3, 0, -.8}, {-6, 0, -.8}}}};
  scenes.back().Words = {"みなもの一日", "ONE DAY IN MINAMO", .3f};
  scenes.back().FadeOut = 1.4f;
  return scenes;
}

Track Music(Dice& roll) {
  // Four beats at 96 a minute last 2.5 seconds. Twelve bars make 30 seconds, as do six scenes of
  // 5, so the picture changes every second bar.
  Tune tune(roll, 96, 4, "F C Dm7 Bb FM7 C Gm7 Csus BbM7 Am7 Gm7 F", 2);
  const char* day =
      "C5:2 F5 A5 | G5:3 E5 | F5:2 A5 C6 | Bb5:3 A5 | A5:2 C6 E6 | D6:1.5 C6:.5 G5:2 | "
      "Bb5 D6 F6:2 | E6:3 C6 | D6:2 Bb5 F5 | E5:2 C6:2 | Bb5 A5 G5 D5 | F5:4 |";
  tune.Melody(Piano, 0, day, .65f).Melody(Flute, 0, day, .25f, .3f);
  tune.Pattern(Guitar, 3, "1 3 4 6 7 6 4 3", .35f, -.35f).Pattern(Strings, 4, "*", .16f, .3f);
  tune.Pattern(Bass, 2, "1 _ _ 3", .45f).Drums("- s s s - s s s", .18f);
  return tune.Recording().Echo(.45f, .6f);
}

const Commission film = MakeFilm("one_day", Scenes(), Music);

}  // namespace
}  // namespace Zorvan::Studio
