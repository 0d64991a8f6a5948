// The Expo opens: people run to its gate from all over the city.
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/model/Glb.h"
#include "engine/scene/Thing.h"
#include "studio/films/Film.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/pictures/Signs.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;
using namespace Palette;

// Raise loads the gate by this path after adding the .films folder, so the commission has to write
// it under .films/ plus the same path.
constexpr const char* Gate = "films/expo_gate";

// Builds one model of two named parts: the gate, and the balloons, which Drift finds by name and
// moves on their own. The inner block ends the first part before the second starts.
void BuildGate(Kit& kit) {
  const Picture sign = Signs::Board("みなも万博", "MINAMO EXPO", 0x2c6cd0, White);
  {
    const auto gate = kit.Part("gate");
    StreetGate(kit, {}, 7.4f, sign, sign);
    for (const float side : {-1.f, 1.f}) {
      Garland(kit, {side * 3.6f, 5, 0}, {side * 9, 3.6, 2.5}, .7f, Hanging::Flags, 16);
      // Three on each side, at 4.3, 4.8 and 5.3 from the middle, with the second .5 higher. The
      // left side takes candy colours 0 to 2, the right 3 to 5.
      for (int i = 0; i < 3; ++i) {
        kit.Egg({side * (4.3f + i * .5f), 2.7f + i % 2 * .5f, .2}, {.3, .36, .3},
                Candy(i + (side > 0 ? 3 : 0)), 12);
        // The string starts .3 under the egg's middle, still inside it, and all three of a side
        // run to one point on the ground.
        kit.Rod({side * (4.3f + i * .5f), 2.4f + i % 2 * .5f, .2}, {side * 4.6f, 0, .2}, .012f,
                White);
      }
    }
  }
  const auto sky = kit.Part("balloons");
  Balloon(kit, {8, 11, -20}, 0xff7c98, Cream);
  Balloon(kit, {-8, 14, -27}, 0x6cd8e8, White);
  Balloon(kit, {0, 19, -38}, Gold, 0xff9a5c);
}

const Commission gate("films/expo_gate", [](Work& work) {
  Kit kit(work.Roll);
  BuildGate(kit);
  work.Write(std::string(".films/") + Gate + ".glb", WriteGlb(MakeModel(kit)));
});

// Runs as the last scene's Dress, once its place is built. The folder and the file have to be
// added before the Loads that look them up.
void Raise(const std::string& folder, SceneObject& set) {
  AssetLoader::Current().AddFolder(folder + "/.films");
  AssetLoader::Current().AddFile("films/welcome.thing", R"(root
ParticleSystem picture=confetti duration=9 emissionRate=40 prewarm=true shape=box boxSize=12,0.5,8 startLifetime=4,6 startSpeed=0,0.4 gravity=0.1 drag=1.5 flutter=0.6 startSize=0.07,0.16 startRotation=0,360 spin=-240,240 startColor=#ff6f9f,#ffd23c,#48c8ff,#7c6cf0,#5cd890,#ffffff
)");
  AssetLoader::Current().Load<Thing>(Gate)->Instantiate(&set)->SetPositionAndRotation(
      {0, 0, -1}, Quaternion::FromEuler({0, 180, 0}));
  AssetLoader::Current().Load<Thing>("films/welcome")->Instantiate(&set)->SetPosition({0, 9, 0});
}

// Sets the position from the time alone instead of adding to it, so it does not depend on the
// picture rate: after 3 seconds the balloons are .52 to the side and 1.05 up. Raise must have put
// the gate in the set.
void Drift(SceneObject& set, float seconds) {
  set.FindDescendant("balloons")->SetLocalPosition({Sin(seconds * 20) * .6f, seconds * .35f, 0});
}

// The scenes add up to 3 + 3 + 2 + 10 = 18 seconds. A runner covers 5 units a second, so 50 in the
// last scene; Kai's way there is about 59 long even in straight lines, so he does not reach its
// end.
const std::vector<Scene> Scenes{
    {.Place = {"Conservatory", "conservatory", "day"},
     .Seconds = 3,
     .Eyes = {{-1, 1.2, -10.7}, {-.5, 1.3, -10.4}},
     .Targets = {{0, 2.6, 2}},
     .FieldOfView = 50,
     .Roles = {{Yuna, {{1, 0, -3}, {.4, 0, -9}}, "walk"}},
     .FadeIn = .5f},
    {.Place = {"Riverside", "riverside", "day"},
     .Seconds = 3,
     .Eyes = {{-7.4, 1.1, 111}, {-7.4, 1.1, 103}},
     .Targets = {{-7.2, 1.1, 120}, {-7.4, 1.1, 111}},
     .FieldOfView = 50,
     .Roles = {{Kai, {{-7.9, 0, 121}, {-7.8, 0, 104}}, "run"},
               {Nana, {{-6.9, 0, 122.6}, {-6.7, 0, 105}}, "run", 0, .2f}}},
    {.Place = {"Roof", "roof", "day"},
     .Seconds = 2,
     .Eyes = {{-.4, 1.1, -4.6}, {.3, 1.1, -4.2}},
     .Targets = {{0, 1.3, 0}},
     .FieldOfView = 44,
     .Roles = {{Sora, {{-.6, 0, 0}}, "cheer_loop", 170, .2f},
               {Mio, {{.6, 0, .1}}, "cheer_loop", 190}}},
    {.Place = {"Plaza", "plaza", "day"},
     .Seconds = 10,
     .Eyes = {{.8, 1.2, -11}, {.2, 1.5, -10.2}, {0, 3, -10.6}},
     .Targets = {{0, 2, 0}, {0, 3, 2}, {0, 8.4, 10}},
     .FieldOfView = 54,
     // They run on round the fountain and into the lane, as long as the film lasts.
     .Roles = {{Kai, {{-1.2, 0, -13}, {-.9, 0, 1}, {-6.6, 0, 10}, {-1, 0, 44}}, "run"},
               {Nana, {{1.8, 0, -14.6}, {.9, 0, 1}, {6.6, 0, 10}, {1, 0, 44}}, "run", 0, .1f},
               {Mio, {{-.9, 0, -17}, {-.5, 0, 0}, {-6.4, 0, 9}, {0, 0, 44}}, "run", 0, .3f},
               {Sora, {{-2.4, 0, 1.5}}, "cheer_loop", 170},
               {Yuna, {{2.4, 0, 1.6}}, "cheer_loop", 190, .25f}},
     .Words = {"みなも万博、はじまる！", "THE MINAMO EXPO OPENS ITS GATE", .5f, .3f, .12f},
     .FadeOut = 1,
     .Dress = Raise,
     .Move = Drift},
};

Track Music(Dice& roll) {
  // Nine chords of four beats each, at 120 beats a minute, last 18 seconds, as long as the scenes.
  // A change to one calls for a change to the other.
  Tune tune(roll, 120, 4, "D A Bm7 GM7 D A GM7 Asus D", 1.5f);
  // Nine bars, one for each chord. A note without a number lasts one beat, so the second bar is .5
  // + .5 + 1 + 2 = 4.
  const char* march =
      "F#5:.5 F#5:.5 A5 D6 A5 | E5:.5 E5:.5 A5 C#6:2 | D6:.5 C#6:.5 B5 F#5 A5 | G5:1.5 B5:.5 D6:2 "
      "| "
      "F#6 D6:.5 A5:.5 D6 F#6 | E6:1.5 C#6:.5 A5:2 | B5 D6 G6 F#6 | E6:3 A5 | D6:4 |";
  tune.Melody(Bell, 0, march, .25f, .3f)
      .Melody(Marimba, 0, march, .5f)
      .Melody(Flute, 0, march, .4f);
  tune.Pattern(Guitar, 4, "* - * * - * * -", .2f, -.35f).Pattern(Strings, 4, "*", .16f, .3f);
  tune.Pattern(Bass, 2, "1 - 3 - 1 - 3 1", .65f).Drums("ks s cs s ks ks cs s", .4f);
  return tune.Recording().Echo(.25f, .4f);
}

// Names the gate as something to be made first, because Raise loads its file. Scenes has to stand
// above this line, so that it is filled when MakeFilm copies it.
const Commission film = MakeFilm("expo", Scenes, Music, {"films/expo_gate"});

}  // namespace
}  // namespace Zorvan::Studio
