// The box of fortunes is shaken until a stick jumps out. What it says, the app tells.
#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "engine/scene/Thing.h"
#include "studio/films/Film.h"
#include "studio/kit/Brush.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Lights.h"
#include "studio/sounds/Instruments.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// The commission writes the model under this name and Bring loads it by the same one, so the path
// and the lookup change together.
constexpr const char* Box = "films/fortune_box";
// Seconds into the scene. Shake and Sounds both read them, which keeps the end of the rattling and
// the start of the chime in step with the picture.
constexpr float Shaken = 2.2f, Fallen = 3.1f;

Picture Label() {
  return {"fortune label", 1, 3, [](Brush& brush) {
            brush.Ground(Cream);
            brush.Frame(6, 6, 88, 288, Gold, 5, 10);
            brush.Column("おみくじ", 50, 150, 58, Red, 250);
          }};
}

void BuildBox(Kit& kit) {
  {
    // The braces end this part before the box begins. Shake finds the stick by this name and moves
    // it apart from the box.
    const auto part = kit.Part("stick");
    kit.Rod({0, -.3, 0}, {0, .3, 0}, .026f, Paint(0xffe8b8, .4f), 6);
    kit.Rod({0, .22, 0}, {0, .31, 0}, .029f, Red.Glowing(.6f), 6);
    PlumpStar(kit, {0, .4, 0}, .1f, Bulb);
  }
  const auto part = kit.Part("box");
  kit.Lathe({}, {{.22, -.36}, {.22, .34}}, Red, 6);
  for (const float y : {-.38f, .3f})
    kit.Lathe({}, {{.235, y}, {.235, y + .08f}}, Gold.Glowing(.2f), 6);
  kit.Lathe({0, .36, 0}, {{.23, 0}, {.05, .03}, {.045, 0}}, Red.Darker(.3f), 6);
  kit.Lathe({0, -.38, 0}, {{0, 0}, {.23, 0}}, Red.Darker(.3f), 6);
  // Labels at 30, 90 and so on up to 330 degrees, one for each side. A six-sided wall of radius
  // .22 has the middle of its sides at .22 times cos 30, about .1905, so .193 puts the label just
  // in front.
  for (float yaw = 30; yaw < 360; yaw += 60) {
    const auto side = kit.At({}, yaw);
    kit.Panel({0, -.27, .193}, {.17, .52}, White, Label());
  }
}

const Commission box("films/fortune_box", [](Work& work) {
  Kit kit(work.Roll);
  BuildBox(kit);
  work.Write(std::string(".films/") + Box + ".glb", WriteGlb(MakeModel(kit)));
});

void Bring(const std::string& folder, SceneObject& set) {
  AssetLoader::Current().AddFolder(folder + "/.films");
  // Registered here but first instantiated by Shake, when the stick is out.
  AssetLoader::Current().AddFile("films/good_luck.thing", R"(root
ParticleSystem picture=sparkle isAdditive=true loop=false duration=0.3 emissionRate=0 bursts=0,70,70 shape=sphere radius=0.15 startLifetime=0.9,1.8 startSpeed=0.5,2.2 drag=2 startSize=0.05,0.2 startRotation=0,360 startColor=#ffe080,#ffa8d0,#a0e8ff colorOverLifetime=#ffffff,#ffffff,#ffffff00
)");
  SceneObject* fortune = AssetLoader::Current().Load<Thing>(Box)->Instantiate(&set);
  fortune->SetName("fortune");
}

void Shake(SceneObject& set, float seconds) {
  SceneObject* fortune = set.FindDescendant("fortune");
  // Rises from 0 to 1 between .2 and .5 seconds. The second step has its bounds reversed, so it
  // falls from 1 at 1.9 seconds to 0 at 2.4.
  const float wild =
      Math::SmoothStep(.2f, .5f, seconds) * Math::SmoothStep(Shaken + .2f, Shaken - .3f, seconds);
  const float out = Math::SmoothStep(Shaken, Fallen, seconds);
  const Vector3 middle{0, 2.72, 100.9};
  fortune->SetPosition(middle +
                       Vector3{Sin(seconds * 1500) * .04f, Sin(seconds * 2300) * .07f, 0} * wild);
  fortune->SetRotation(Quaternion::FromEuler({-6, 180 + seconds * 16, 0}) *
                       Quaternion::FromEuler({0, 0, Sin(seconds * 1900) * 14 * wild}));
  SceneObject* stick = fortune->FindDescendant("stick");
  // The stick climbs from -.12 to .6. Its star, built at .4, ends at 1.0, which is where the
  // sparks are placed above the middle.
  stick->SetLocalPosition({0, -.12f + out * .72f, 0});
  stick->SetLocalRotation(Quaternion::FromEuler({0, out * 360, 0}));
  // Move runs again and again, so the name is the guard: the first call from Fallen on makes the
  // sparks, and later calls find them and return.
  if (seconds < Fallen || set.FindDescendant("luck")) return;
  SceneObject* luck = AssetLoader::Current().Load<Thing>("films/good_luck")->Instantiate(&set);
  luck->SetName("luck");
  luck->SetPosition(middle + Vector3{0, 1, 0});
}

// The length must agree with the track in Sounds. Dark is a pale colour here, so the scene opens
// out of light and ends in it.
const std::vector<Scene> Scenes{
    {.Place = {"Riverside", "riverside", "dusk"},
     .Seconds = 5.5f,
     .Eyes = {{.5, 3, 98.2}, {0, 3.1, 98.8}},
     .Targets = {{0, 2.9, 101}, {0, 3.3, 101}},
     .FieldOfView = 46,
     .LastFieldOfView = 40,
     .FadeIn = .3f,
     .FadeOut = .9f,
     .Dark = 0xfff8e8,
     .Dress = Bring,
     .Move = Shake},
};

Track Sounds(Dice& roll) {
  Track sounds = Track::Once(5.5f);
  for (float at = .35f; at < Shaken; at += roll(.05f, .09f)) {
    sounds.Add(at, Shaker(static_cast<int>(at * 100)), roll(.4f, .8f), roll(-.4f, .4f));
    sounds.Add(at, Marimba(roll(700, 1300), .04f), roll(.05f, .16f), roll(-.4f, .4f));
  }
  sounds.Add(Shaken + .1f, Noise(500, 3000, .8f, Swell, 5), .2f);
  float at = Fallen;
  // Six notes .07 seconds apart, from 3.1 to 3.45, so the run starts as the sparks do.
  for (const char* note : {"C5", "E5", "G5", "C6", "E6", "G6"}) {
    sounds.Add(at, MusicBox(Hertz(note), .5f), .5f, roll(-.5f, .5f));
    sounds.Add(at, Bell(Hertz(note), 1), .3f);
    at += .07f;
  }
  return sounds.Echo(.4f, .5f);
}

const Commission film = MakeFilm("fortune_draw", Scenes, Sounds, {"films/fortune_box"});

}  // namespace
}  // namespace Zorvan::Studio
