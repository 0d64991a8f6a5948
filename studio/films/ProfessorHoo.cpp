// The host of the riddle rooms, an owl, who is delighted when a riddle is solved.
#include "studio/films/ProfessorHoo.h"

#include "engine/assets/AssetLoader.h"
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "engine/model/Glb.h"
#include "engine/render/Light.h"
#include "engine/scene/Thing.h"
#include "studio/kit/ModelMaker.h"
#include "studio/places/Palette.h"
#include "studio/places/parts/Lights.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

constexpr const char* Owl = "films/professor";
constexpr Paint Feathers = 0x8c7cc8, Down = 0xf4ecff, Beak = 0xffb040, Hat = 0x2c2454;

// Side is 1 for the left and -1 for the right, and mirrors each offset. The shoulder is set before
// the part begins, so it becomes the pivot on which Act swings the wing. The tilt of 12 degrees
// comes after and belongs to the shape, so Act doesn't overwrite it.
void Wing(Kit& kit, float side) {
  const auto shoulder = kit.At({side * .62f, 1.05, 0});
  const auto part = kit.Part(side > 0 ? "wing_left" : "wing_right");
  const auto hanging = kit.At({}, 0, 0, side * 12);
  kit.Egg({side * .08f, -.42, 0}, {.16, .52, .3}, Feathers.Darker(.2f), 14);
  for (const float z : {-.12f, .06f, .2f}) {
    kit.Egg({side * .14f, -.72f, z}, {.08, .26, .1}, Feathers.Darker(.35f), 8);
  }
}

// The layers reach further forward one by one, to .1, .13 and .16, so none is hidden in the one
// behind it.
void Eye(Kit& kit, float side) {
  const auto here = kit.At({side * .27f, 1.42, .5}, side * 14);
  kit.Egg({}, {.27, .28, .1}, Down, 18);
  kit.Egg({0, 0, .07}, {.19, .2, .06}, Paint(0xffd060, .35f), 16);
  kit.Egg({side * -.02f, 0, .11}, {.11, .125, .05}, Ink, 14);
  kit.Ball({side * -.06f + .03f, .06, .15}, .034f, White.Glowing(.6f), 8);
  // The lid reaches .03 + .15 = .18, in front of the pupil's .16, and is slightly wider than the
  // eye. It doesn't move: Act closes the eye by showing it.
  const auto part = kit.Part(side > 0 ? "lid_left" : "lid_right");
  kit.Egg({0, 0, .03}, {.275, .285, .15}, Feathers, 16);
  // Closed, it smiles.
  const auto lashes = [](float t) {
    // An arch from -.05 at the ends to .06 in the middle. The last term draws the ends back from
    // .19 to .14, along the curve of the lid.
    return Vector3{(t - .5f) * .36f, Sin(t * 180) * .11f - .05f,
                   .19f - (t - .5f) * (t - .5f) * .2f};
  };
  kit.Sweep(lashes, .02f, Ink, 10, 5);
}

void BuildOwl(Kit& kit) {
  const auto part = kit.Part("owl");
  kit.Egg({0, .78, 0}, {.7, .82, .58}, Feathers, 24);
  kit.Egg({0, .66, .17}, {.52, .62, .47}, Down, 20);
  for (int row = 0; row < 3; ++row) {
    // Odd rows start one earlier and shift by half a step: three feathers at -.2, 0 and .2, then
    // four from -.3 to .3. The x * x term sets the outer ones back, as the belly curves away.
    for (int i = -1 - row % 2; i <= 1; ++i) {
      const float x = (i + (row % 2) * .5f) * .2f;
      kit.Egg({x, .8f - row * .2f, .61f - x * x * .5f - row * .015f}, {.06, .05, .03},
              Feathers.Lighter(.35f), 8);
    }
  }
  kit.Egg({0, 1.42, .02}, {.66, .55, .54}, Feathers, 24);
  for (const float side : {-1.f, 1.f}) {
    Eye(kit, side);
    Wing(kit, side);
    kit.Egg({side * .22f, .02, .3}, {.15, .06, .2}, Beak, 10);
    const auto tuft = kit.At({side * .46f, 1.86, .1}, 0, 0, side * 28);
    kit.Lathe({}, {{.13, -.1}, {.07, .14}, {0, .32}}, Feathers.Darker(.15f), 8);
  }
  kit.Lathe({0, 1.92, 0}, {{.42, -.06}, {.42, .1}, {0, .12}}, Hat, 20);
  {
    // The braces keep this turn to the board and its tassel, so that the beak below stays
    // straight.
    const auto tilted = kit.At({0, 2.05, 0}, 22);
    kit.Box({}, {1.05, .05, 1.05}, Hat, .02f);
    kit.Ball({0, .07, 0}, .05f, Gold, 8);
    kit.Rod({0, .06, 0}, {.52, .06, .4}, .014f, Gold);
    kit.Rod({.52, .06, .4}, {.52, -.22, .4}, .014f, Gold);
    kit.Lathe({.52, -.36, .4}, {{.05, 0}, {.03, .14}}, Gold.Glowing(.3f), 8);
  }
  {
    const auto upper = kit.At({0, 1.3, .6}, 0, 20);
    kit.Lathe({}, {{0, -.2}, {.075, -.04}, {.09, .05}, {0, .1}}, Beak, 10);
  }
  // Act sets the jaw's position outright, starting from these same numbers, 1.2 and .57. Change
  // them in both places.
  const auto jaw = kit.At({0, 1.2, .57});
  const auto lower = kit.Part("jaw");
  kit.Egg({0, -.01, .03}, {.06, .06, .07}, Beak.Darker(.25f), 8);
}

const Commission owl("films/professor", [](Work& work) {
  Kit kit(work.Roll);
  BuildOwl(kit);
  work.Write(std::string(".films/") + Owl + ".glb", WriteGlb(MakeModel(kit)));
});

// Adds the folder before loading the owl from it. The name given to the host is the one Act looks
// up. The confetti is registered here and left for Rejoice to instantiate.
void Invite(const std::string& folder, SceneObject& set) {
  AssetLoader::Current().AddFolder(folder + "/.films");
  AssetLoader::Current().AddFile("films/joy.thing", R"(root
ParticleSystem picture=confetti duration=4 emissionRate=60 bursts=0,120,120 shape=box boxSize=7,0.5,3 startLifetime=3,4 startSpeed=0,0.5 gravity=0.16 drag=1.5 flutter=0.5 startSize=0.06,0.15 startRotation=0,360 spin=-240,240 startColor=#ff6f9f,#ffd23c,#48c8ff,#7c6cf0,#5cd890,#ffffff
)");
  SceneObject* host = AssetLoader::Current().Load<Thing>(Owl)->Instantiate(&set);
  host->SetName("host");
  host->SetPosition({0, 2.05, 8});
  for (const auto& [place, tint, strength] :
       {std::tuple{Vector3{-1.6, 5, 5}, Color::Rgb(0xffe0b0), 1.1f},
        {{2.6, 4, 6}, Color::Rgb(0x98a8ff), .8f}}) {
    SceneObject* lamp = SceneObject::Create("lamp", &set);
    lamp->SetPosition(place);
    auto* light = lamp->Add<Light>();
    light->Tint = tint;
    light->Range = 8;
    light->Intensity = strength;
  }
}

// Blinks now and then, and its beak and wings follow what it says.
void Act(SceneObject& set, float seconds, float joy, float speech) {
  // Each pose is worked out from the time alone, so the order of calls doesn't matter. The parts
  // must exist already, since what is found is used without a check.
  const auto part = [&](const char* name) { return set.FindDescendant(name); };
  const float sway = Sin(seconds * 80);
  SceneObject* host = part("host");
  // The absolute value turns the sine into hops, one every 180 / 400 = .45 seconds and up to .34
  // high. With joy at 0 the owl stays at 2.05.
  host->SetPosition({0, 2.05f + std::abs(Sin(seconds * 400)) * .34f * joy, 8});
  host->SetRotation(Quaternion::FromEuler({2 * sway, 180 + sway * 6, Sin(seconds * 130) * 3}));
  // The beak opens five times a second, and the slower sine varies how wide, between .2 and 1 of
  // the full .05.
  const float said = speech * std::abs(Sin(seconds * 900)) * (.6f + .4f * Sin(seconds * 370));
  part("jaw")->SetLocalPosition({0, 1.2f - .05f * said, .57});
  // The offset of .6 keeps the eyes open at the start: the first blink comes at 1.7 seconds and
  // the next 2.3 later. In joy they are also shut for the second half of every 1.6 seconds.
  const float blink = std::fmod(seconds + .6f, 2.3f);
  const bool isShut = blink < .13f || (joy > 0 && std::fmod(seconds, 1.6f) > .8f);
  for (const char* lid : {"lid_left", "lid_right"}) part(lid)->SetActive(isShut);
  // Joy alone swings the wings between 5 and 95 degrees, and full speech alone between 0 and 20.
  // The right wing takes the opposite sign to mirror the left.
  const float flap =
      joy * (50 + 45 * Sin(seconds * 1300)) + speech * (10 + 10 * Sin(seconds * 210));
  part("wing_left")->SetLocalRotation(Quaternion::FromEuler({0, 0, flap}));
  part("wing_right")->SetLocalRotation(Quaternion::FromEuler({0, 0, -flap}));
}

void Talk(SceneObject& set, float seconds) {
  // Speech swells between .2 and .4 seconds, around the .35 at which HooMusic starts the voice.
  // The reversed bounds let it fade from 2.8 to 3.2, before the scene of 4 seconds ends.
  Act(set, seconds, 0, Math::SmoothStep(3.2f, 2.8f, seconds) * Math::SmoothStep(.2f, .4f, seconds));
}

void Rejoice(SceneObject& set, float seconds) {
  Act(set, seconds, 1, .7f);
  // Called over and over, so the confetti is made once and then recognized by its name.
  if (set.FindDescendant("joy")) return;
  SceneObject* joy = AssetLoader::Current().Load<Thing>("films/joy")->Instantiate(&set);
  joy->SetName("joy");
  joy->SetPosition({0, 6, 7});
}

std::vector<Scene> Success() {
  // Takes place, camera target and Dress from HooSays. Dress has to stay, as Rejoice needs the owl
  // and the confetti that Invite brings. Move is replaced, so Talk doesn't run here.
  Scene scene =
      HooSays({{-.8, 2.7, 3}, {.6, 2.9, 3.6}}, {"正解！", "YOU SOLVED THE RIDDLE!", .2f, .2f, .1f});
  scene.Seconds = 6;
  scene.FadeIn = .2f;
  scene.FadeOut = .8f;
  scene.Move = Rejoice;
  return {scene};
}

Track Fanfare(Dice& roll) {
  // At 132 beats a minute a bar lasts about 1.8 seconds, so the closing chord enters near 5.5,
  // shortly before the scene ends at 6.
  Tune tune(roll, 132, 4, "C F G C", 1.5f);
  const char* horns = "G5:.5 G5:.5 C6 E6 G6 | F6:.5 E6:.5 F6 A6:2 | G6:.5 F6:.5 D6 B5 D6 | C6:4 |";
  tune.Melody(Bell, 0, horns, .4f).Melody(Marimba, 0, horns, .6f).Melody(Flute, 0, horns, .4f, .3f);
  tune.Pattern(Guitar, 4, "* - * * - * * -", .2f).Pattern(Bass, 2, "1 3 1 3", .6f);
  tune.Drums("ks s cs s ks k cs cs", .4f);
  Track track = Track::Once(6.5f);
  track.Lay(0, tune.Recording(), .7f);
  for (const float at : {.2f, 1.5f, 2.8f}) track.Add(at, Babble("Uo Uo A", 290, .15f), .8f);
  return track.Echo(.25f, .4f);
}

const Commission success = MakeFilm("riddle_success", Success(), Fanfare, {"films/professor"});

}  // namespace

Scene HooSays(std::vector<Vector3> eyes, Caption words) {
  // The 4 seconds are also the time that HooMusic gives each line and that Talk is shaped for. A
  // caller who changes them has to see to all three.
  return {.Place = {"Hill", "hill", "night"},
          .Seconds = 4,
          .Eyes = std::move(eyes),
          .Targets = {{0, 3.1, 8}},
          .FieldOfView = 44,
          .Words = std::move(words),
          .Dress = Invite,
          .Move = Talk};
}

Track HooMusic(Dice& roll, const std::vector<const char*>& lines) {
  Tune tune(roll, 120, 4, "Am Dm Am E7 FM7 E7 Am Am", 2);
  tune.Pattern(MusicBox, 4, "1 3 4 3 6 4 3 _", .4f, -.3f).Pattern(Strings, 3, "*", .2f, .3f);
  tune.Pattern(Bass, 2, "1 _ 3 _", .4f).Drums("- s - s - s cs s", .2f);
  // One line for each scene of 4 seconds. The eight bars of the tune last 16 seconds, which is
  // four lines.
  Track track = Track::Once(4.f * static_cast<float>(lines.size()));
  track.Lay(0, tune.Recording(), .6f);
  for (std::size_t i = 0; i < lines.size(); ++i) {
    // An empty line leaves its scene without a voice but keeps its 4 seconds, so later lines stay
    // in place: the third begins at 8.35. The pointer is read here, so it must not be null.
    if (*lines[i]) track.Add(4.f * static_cast<float>(i) + .35f, Babble(lines[i], 250, .19f), .9f);
  }
  return track.Echo(.35f, .5f);
}

}  // namespace Zorvan::Studio
