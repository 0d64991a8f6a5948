// Minamo in a hundred years, as the presentation at the Expo imagines it: under water, among trees,
// above the clouds.
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "studio/films/Film.h"
#include "studio/kit/Kit.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;

// The angle is computed from the scene's time and not added up, so a call doesn't depend on the
// one before. Four seconds turn the school by 136 degrees. The place must contain a descendant of
// this name, as the result is used without a check.
void SwimRound(SceneObject& set, float seconds) {
  set.FindDescendant("school")->SetLocalRotation(Quaternion::FromEuler({0, seconds * 34, 0}));
}

// In four seconds the fleet rises by 1.8. The sine reaches just 80 degrees in that time, so the
// fleet drifts to one side and doesn't swing back.
void DriftUp(SceneObject& set, float seconds) {
  set.FindDescendant("fleet")->SetLocalPosition({Sin(seconds * 20) * .7f, seconds * .45f, 0});
}

// Four scenes of 4 seconds fill the 16 seconds of the music. A single target holds the view on one
// point while the camera moves. SwimRound and DriftUp each belong to the place whose parts they
// look up.
const std::vector<Scene> Future{
    {.Place = {"Plaza", "plaza", "dusk"},
     .Seconds = 4,
     .Eyes = {{-1.4f, 1.2f, -6}, {-.8f, 1.7f, -5}},
     .Targets = {{0, 2.2f, 6}, {0, 3.2f, 8}},
     .FieldOfView = 48,
     .Roles = {{Mio, {{-1.2f, 0, -2}, {-.6f, 0, 5}}},
               {Riku, {{.2f, 0, -2.3f}, {.5f, 0, 5}}, "walk", 0, .3f}},
     .Words = {"百年後のみなも", "MINAMO IN A HUNDRED YEARS", .6f},
     .FadeIn = .6f},
    {.Place = {".films", "expo_deep", "day"},
     .Seconds = 4,
     .Eyes = {{-1.4f, -.3f, -9}, {.2f, -.2f, -8.4f}},
     .Targets = {{0, -.5f, 0}},
     .FieldOfView = 46,
     .Roles = {{Kai, {{-1.3f, -1.25f, -4}}, "wave", 165, .4f},
               {Mio, {{.9f, -1.1f, -4.2f}}, "cheer_loop", 190}},
     .Words = {"さかなに、おはよう。", "GOOD MORNING, FISH", .5f, .17f, .16f},
     .Dissolve = .6f,
     .Move = SwimRound},
    {.Place = {"Conservatory", "conservatory", "day"},
     .Seconds = 4,
     .Eyes = {{-.8f, 1.2f, -10.8f}, {0, 1.3f, -10.4f}},
     .Targets = {{0, .6f, 0}},
     .FieldOfView = 46,
     .Roles = {{Yuna, {{-1.2f, 0, -6.6f}}, "bow", 170, .2f},
               {Sora, {{1, 0, -6.8f}}, "wave", 190, .4f}},
     .Words = {"森に、ただいま。", "WE ARE HOME, TREES", .5f, .17f, .16f},
     .Dissolve = .6f},
    {.Place = {".films", "expo_clouds", "day"},
     .Seconds = 4,
     .Eyes = {{-6.6f, 4.4f, -2.6f}, {-5.4f, 6.2f, -8}},
     .Targets = {{-8.9f, 4.4f, 5}},
     .FieldOfView = 46,
     .Roles = {{Nana, {{-9.8f, 2.72f, 2.8f}}, "wave", 165, .4f},
               {Riku, {{-8.1f, 2.72f, 2.6f}}, "cheer_loop", 190}},
     .Words = {"雲に、おやすみ。", "GOOD NIGHT, CLOUDS", .5f, .17f, .16f},
     .Dissolve = .6f,
     .FadeOut = 1,
     .Dark = 0xfff0f0,
     .Move = DriftUp}};

Track FutureMusic(Dice& roll) {
  // Eight chords, one for each bar. Four beats at 120 a minute last 2 seconds, so a scene covers
  // two bars, and the melody needs eight bars of four beats as well.
  Tune tune(roll, 120, 4, "C Em7 FM7 G Am7 Em7 FM7 C", 1.5f);
  tune.Melody(Bell, 0,
              "E5 G5 C6:2 | B5 G5 E5:2 | A5 C6 E6:2 | D6 B5 G5:2 | E6 C6 A5:2 | G5 B5 E6:2 | "
              "F6 E6 C6 A5 | C6:4",
              .45f);
  tune.Pattern(Strings, 4, "*", .22f, .3f)
      .Pattern(Guitar, 4, "1 - 3 2 - 3 4 -", .26f, -.3f)
      .Pattern(Bass, 2, "1 - 3 -", .5f)
      .Drums("s - s s - s s -", .25f);
  return tune.Recording().Echo(.3f, .45f);
}

const Commission hundredYears = MakeFilm("hundred_years", Future, FutureMusic);

}  // namespace
}  // namespace Zorvan::Studio
