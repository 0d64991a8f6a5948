// An advertisement for the stall on the plaza, whose ice cream is as round as the moon.
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "engine/render/Light.h"
#include "engine/scene/Thing.h"
#include "studio/films/Film.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

using namespace Cast;
using namespace Palette;

// Only films use it, so it lies in a folder that goes into no bundle.
constexpr const char* Cone = "films/moon_ice";

// For a fist, whose thumb points forwards where the model's top is.
void BuildCone(Kit& kit) {
  // These three nest and hold until the function ends, so their order matters: the whole is turned
  // for the hand, then made a tenth as large, and then lowered by .9 in the large units. The fist
  // thus closes around the cone .9 above its tip.
  const auto inFist = kit.At({}, 0, 90);
  const auto small = kit.Scaled(.1f);
  const auto upright = kit.At({0, -.9, 0});
  kit.Lathe({}, {{.06, 0}, {.62, 1.9}, {.7, 1.95}, {.7, 2.1}, {.5, 2.1}}, 0xe8b070, 16);
  // Twelve ribs, each reaching the rim 70 degrees further round than its foot. Their ends lie
  // slightly outside the wall, .1 against about .095 at the foot, so that they show.
  for (float yaw = 0; yaw < 360; yaw += 30) {
    const Vector3 foot = Toward(yaw, .1f), rim = Toward(yaw + 70, .64f);
    kit.Rod(foot.WithY(.12f), rim.WithY(1.88f), .02f, 0xc88848, 4);
  }
  // The ball reaches down to 2.72 - .82 = 1.9 and so sits .2 deep in the cone, whose rim is at
  // 2.1.
  kit.Ball({0, 2.72, 0}, .82f, Paint(0xfff0b0, .35f), 20);
  for (const Vector3 crater : {Vector3{-.34, 3.05, .62}, {.3, 2.6, .74}, {.1, 3.3, .48}}) {
    kit.Egg(crater, {.14, .14, .06}, Paint(0xf4d884, .25f), 10);
  }
  // Steps of 137 degrees scatter the stars without rows: 0, 137, 274, then 411, which is 51. The
  // positive height keeps them on the upper half, and after normalizing, .84 puts them just above
  // the surface at .82.
  for (int i = 0; i < 9; ++i) {
    const Vector3 way = (Toward(i * 137.f).WithY(kit.Roll(.1f, 1))).Normalized();
    PlumpStar(kit, Vector3{0, 2.72, 0} + way * .84f, .09f, Candy(i).Glowing(.3f));
  }
  const auto wafer = kit.At({.42, 3.35, -.1}, 20, 0, -24);
  Crescent(kit, {}, .42f, 0xd89858);
}

const Commission cone("films/moon_ice", [](Work& work) {
  Kit kit(work.Roll);
  const auto part = kit.Part("cone");
  BuildCone(kit);
  work.Write(std::string(".films/") + Cone + ".glb", WriteGlb(MakeModel(kit)));
});

// It rises before the stars, in a light of its own.
void PutIntoTheSky(const std::string& folder, SceneObject& set) {
  // The folder has to be known before the model in it can be loaded.
  AssetLoader::Current().AddFolder(folder + "/.films");
  SceneObject* moon = AssetLoader::Current().Load<Thing>(Cone)->Instantiate(&set);
  moon->SetName("moon");
  // The model is a tenth of its drawn size, to fit a hand. Seven times that gives the ball a
  // radius of about .57.
  moon->SetLocalScale(Vector3::One() * 7);
  for (const auto& [place, tint] :
       {std::pair{Vector3{-2, 9, 4.5}, Color::Rgb(0xffe8c0)}, {{3, 7, 5}, Color::Rgb(0xa0a8ff)}}) {
    SceneObject* lamp = SceneObject::Create("lamp", &set);
    lamp->SetPosition(place);
    auto* light = lamp->Add<Light>();
    light->Tint = tint;
    light->Range = 12;
    light->Intensity = 1.6f;
  }
}

void Turn(SceneObject& set, float seconds) {
  SceneObject* moon = set.FindDescendant("moon");
  const float risen = Math::SmoothStep(0, 2.2f, seconds);
  // Climbs from 6.5 to 8.85 within 2.2 seconds. After that just the small bobbing of .06 is left.
  moon->SetPosition({0, 6.5f + risen * 2.35f + Sin(seconds * 60) * .06f, 8});
  // Read from the right: the last factor undoes the turn that BuildCone made for the fist, the
  // middle one spins the upright cone, and the first leans it. In another order it would spin
  // about a different axis.
  moon->SetRotation(Quaternion::FromEuler({-8, 0, 6}) *
                    Quaternion::FromEuler({0, 200 + seconds * 50, 0}) *
                    Quaternion::FromEuler({-90, 0, 0}));
}

// One round lasts 2.7 seconds with the .4 of the loop. Sora enters it 1.3 seconds in, about half a
// round after Nana, so they don't taste at the same moment. Both poses keep the hand closed on the
// cone.
Acting::Take Eat() {
  using namespace Acting;
  const Pose holding = Standing().Right({{.16, .8, .24}, {-.3, .1, 1}, {-1, 0, -.3}, Holding});
  const Pose tasting =
      Standing().Right({{.1, .9, .25}, {-.5, .15, 1}, {-1, 0, -.5}, Holding}).Look({9, 5, 4});
  return Take(holding.Face(Bright))
      .Hold(.3)
      .To(.5, tasting.Face({.Blink = 1, .Laugh = .5}))
      .Hold(.35)
      .To(.45, holding.Look({-4, 0, -7}).Face(Beaming))
      .Hold(.7)
      .Loop(.4);
}

// Places nothing in the set: the roles name the cone as their prop, and it needs the folder to be
// found.
void BringCones(const std::string& folder, SceneObject&) {
  AssetLoader::Current().AddFolder(folder + "/.films");
}

const Location Plaza{"Plaza", "plaza", "day"}, Hill{"Hill", "hill", "night"};

// 4, 4 and 6 seconds make 14, the length of seven bars in Music. In the second scene Eat stands in
// for the idle motion.
const std::vector<Scene> Scenes{
    {.Place = Plaza,
     .Seconds = 4,
     .Eyes = {{-8.6, 1.5, 18.8}, {-9.6, 1.35, 20.6}},
     .Targets = {{-10.4, 1.5, 26.5}},
     .FieldOfView = 46,
     .Roles = {{Nana, {{-5.4, 0, 24.2}, {-9.6, 0, 24.7}, {-11.2, 0, 25}}}},
     .FadeIn = .4f},
    {.Place = Plaza,
     .Seconds = 4,
     .Eyes = {{-9.7, 1.05, 21.4}, {-9.9, 1.08, 22}},
     .Targets = {{-10.2, 1.1, 24.6}},
     .FieldOfView = 36,
     .Roles = {{Nana, {{-10.65, 0, 24.6}}, "idle", 160, 0, Cone, Eat},
               {Sora, {{-9.75, 0, 24.7}}, "idle", 195, 1.3f, Cone, Eat}},
     .Dress = BringCones},
    {.Place = Hill,
     .Seconds = 6,
     .Eyes = {{.3, 6.6, 3}, {-.3, 6.8, 3.3}},
     .Targets = {{0, 9, 8}},
     .FieldOfView = 42,
     .Words = {"ひとくちで、満月。", "MOON ICE CREAM  ·  MINAMO PLAZA", .35f, .24f, .1f},
     .FadeOut = .8f,
     .Dress = PutIntoTheSky,
     .Move = Turn},
};

Track Music(Dice& roll) {
  Tune tune(roll, 120, 4, "C6 Am7 FM7 G7 C6 Am7 C6", 1.5f);
  const char* jingle =
      "G5:.5 E5:.5 G5 C6:.5 B5:.5 A5 | G5:.5 E5:.5 C5 E5 G5 | A5:.5 F5:.5 A5 D6:.5 C6:.5 A5 | "
      "G5:1.5 B5:.5 D6:2 | E6:.5 C6:.5 G5 C6:.5 D6:.5 E6 | C6:.5 A5:.5 E5 A5 C6 | C6:4 |";
  // Both instruments read the same notes, so a change to the jingle keeps them in unison.
  tune.Melody(Marimba, 0, jingle, .7f).Melody(MusicBox, 0, jingle, .35f, .4f);
  tune.Pattern(Guitar, 4, "- * - * - * - *", .2f, -.35f).Pattern(Bass, 2, "1 - 3 -", .6f);
  tune.Drums("k s cs s k s cs s", .35f);
  return tune.Recording().Echo(.2f, .35f);
}

const Commission film = MakeFilm("moon_ice_cream", Scenes, Music, {"films/moon_ice"});

}  // namespace
}  // namespace Zorvan::Studio
