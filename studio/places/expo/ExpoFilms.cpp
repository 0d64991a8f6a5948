// What the two halls show: down to where the sea is deepest, and up above the clouds. Both have
// sets that nobody can enter.
#include "engine/core/SceneObject.h"
#include "engine/math/Math.h"
#include "studio/films/Film.h"
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/sounds/Tune.h"

namespace Zorvan::Studio::Expo {
namespace {

using namespace Palette;

// Height of the sea floor, between -2 and .8, with angles in degrees. The ground's mesh and
// onGround both ask it, so what stands on the sand keeps to it when the dunes change.
float Dunes(float x, float z) {
  return Sin(x * 9 + Sin(z * 7) * 60) * .8f + Sin(z * 13 + 40) * .6f - .6f;
}

// A dome that closes the view, with its own light.
void Around(Kit& kit, float radius, Paint low, Paint high) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto dome = [=](float u, float v) {
    return Toward(u * 360, radius * Cos(v * 88)).WithY(radius * Sin(v * 88) - 6);
  };
  for (Point& point : kit.Surface(32, 10, dome, low)) {
    // The dome is lowered by 6, so its first points have a negative height; the clamp keeps them
    // at the low colour.
    const Paint paint = low.Mixed(high, std::clamp(point.Position.Y / radius, 0.f, 1.f));
    point.Tint = paint.Tint;
    point.Glow = paint.Glow;
  }
}

void Deep(Kit& kit) {
  kit.Block({0, -3, 0}, {8, 1, 8});
  Around(kit, 78, {0x0c3070, .9f}, {0x48c0f0, .95f});
  const auto ground = [](float u, float v) {
    const float x = (u - .5f) * 130, z = (v - .5f) * 130;
    return Vector3{x, Dunes(x, z), z};
  };
  kit.Surface(48, 48, ground, 0x5c94c8);
  const auto onGround = [](Vector3 at) { return at.WithY(Dunes(at.X, at.Z)); };
  for (int i = 0; i < 120; ++i) {
    // The golden angle with a square root in the distance spreads the 120 places evenly, from 4
    // out to about 50. The shift by 4 comes before onGround, since the height must be read at the
    // final place.
    const Vector3 foot =
        onGround(Toward(i * 137.5f, 4 + std::sqrt(i * 1.f) * 4.2f) + Vector3{0, 0, 4});
    const Paint paint = Candy(i).Glowing(.7f);
    if (i % 3 == 0) {
      for (int arm = 0; arm < 6; ++arm) {
        const float height = kit.Roll(1, 2.6f);
        const auto bent = [=](float t) {
          return foot + Toward(arm * 60 + i * 20, .2f + t * t * .9f).WithY(t * height);
        };
        kit.Sweep(
            bent, [](float t) { return .16f - .08f * t; }, paint, 5, 6);
        kit.Ball(bent(1), .14f, paint.Lighter(.4f).Glowing(1), 6);
      }
      kit.Lamp(foot + Vector3{0, 1.6f, 0}, paint, 1.8f, 6);
    } else if (i % 3 == 1) {
      const auto cloth = kit.Of(Finish::CutOut);
      const auto kelp = [=](float u, float v) {
        return foot + Vector3{(u - .5f) * .5f * (1 - v * .6f) + Sin(v * 400 + i * 50) * .35f,
                              v * (4 + i % 5 * 1.4f), Cos(v * 300 + i * 30) * .3f};
      };
      kit.Surface(1, 12, kelp, Paint(0x38a880, .35f));
    } else {
      kit.Egg(foot, Vector3{1, .7f, .9f} * kit.Roll(.5f, 2.2f),
              Paint(0x4878b0).Mixed(0x7898d0, kit.Roll(0, 1)), 9);
    }
  }
  constexpr Paint glows[] = {
      {0x8ce8ff, .92f}, {0xd8a8ff, .92f}, {0xff9cc8, .92f}, {0xa8ffd8, .92f}};
  // i * 7 % 13 gives heights from 5 to 17 in which neighbours along the spiral differ by 6 or 7,
  // so they don't hang in a layer.
  for (int i = 0; i < 26; ++i)
    Jellyfish(kit, Toward(i * 97, 3 + i * .9f).WithY(5 + i * 7 % 13) + Vector3{0, 0, -16},
              kit.Roll(1.2f, 3.6f), glows[i % 4]);
  {
    // Circle finds this part by its name and turns it about its middle, so the fish are set in a
    // ring round that and the two names must agree.
    const auto school = kit.Part("school");
    for (int i = 0; i < 110; ++i) {
      const float turn = i * 11.3f;
      // turn + 90 points along the ring, the way a growing yaw carries it, so the fish swim
      // forwards when Circle turns them.
      Fish(kit, Toward(turn, 3.4f + i % 7 * .4f).WithY(3.4f + Sin(i * 31) * 1.3f), turn + 90,
           Candy(i).Lighter(.15f).Glowing(.85f));
    }
  }
  {
    // Where the whale rests while no move touches it. Swim sets place and turn afresh, near the
    // same height of 9 and at the same z of 16.
    const auto away = kit.At({0, 9, 16});
    const auto whale = kit.Part("whale");
    Whale(kit, Paint(0x3c68c0, .4f), Paint(0xd8ecff, .5f));
  }
  // At the bottom a shell keeps its pearl.
  const auto shell = kit.At(onGround({0, 0, 30}) + Vector3{0, .6f, 0}, 180);
  // The lower half tilts by 8 degrees, the upper by -58, so the shell gapes by 66.
  for (const float lid : {0.f, 1.f}) {
    const auto half = kit.At({}, 0, lid ? -58 : 8);
    const auto cloth = kit.Of(Finish::CutOut);
    // Nine ribs over the 36 steps below leave four to a rib, just enough for crest and trough; a
    // coarser surface would lose them. v * v cups the shell.
    const auto fan = [](float u, float v) {
      const float yaw = (u - .5f) * 190, reach = v * (3 + .16f * Cos(u * 360 * 9));
      return Toward(yaw, reach).WithY(v * v * .9f);
    };
    kit.Surface(36, 5, fan, lid ? Paint(0xffc0d8, .7f) : Paint(0xffe0ec, .7f));
  }
  kit.Ball({0, 1, 1.2f}, .85f, Paint(0xfff4e0, 1), 20);
  kit.Lamp({0, 2, 1.6f}, 0xffe8c8, 5, 13);
  const auto light = kit.Of(Finish::Light);
  for (int i = 0; i < 9; ++i) {
    const Vector3 top{kit.Roll(-22, 22), 32, kit.Roll(-26, 30)};
    const auto shaft = [=](float u, float v) {
      return top + Vector3{(u - .5f) * (7 - v * 4) + (v - 1) * 7, (v - 1) * 32, 0};
    };
    int index = 0;
    for (Point& point : kit.Surface(4, 6, shaft, 0x88d8ff)) {
      // index / 5 is whole-number division and gives the row; the / 6.f after it makes a fraction.
      // The shaft is dark at the bottom, where v = 0, and grows brighter upwards: index 17 is
      // column 2, row 3 and gets .16 * 1 * .5 = .08.
      const float strength = .16f * (1 - std::abs(index % 5 - 2) / 2.f) * (index / 5 / 6.f);
      ++index;
      point.Tint = Color(.5f * strength, .85f * strength, strength, 1);
    }
  }
}

void Clouds(Kit& kit) {
  kit.Block({0, -12, 0}, {8, 1, 8});
  kit.Lathe({0, -10, 0}, {{260, 0}, {110, 0}, {40, 0}, {0, 0}}, {0xffd8cc, .6f}, 32);
  const auto heap = [&](Vector3 at, float size) {
    for (int puff = 0; puff < 5; ++puff)
      kit.Egg(at + Vector3{kit.Roll(-1, 1) * size, kit.Roll(-.15f, .3f) * size,
                           kit.Roll(-.7f, .7f) * size},
              Vector3{1, .62f, .9f} * size * kit.Roll(.6f, 1.05f),
              Paint(0xfff0f4, .5f).Mixed(Paint(0xffd8c8, .5f), kit.Roll(0, 1)), 11);
  };
  // Spread like the growth on the sea floor, out to about 95. The heaps' middles lie between -8
  // and -6, above the disc at -10, which shows wherever they leave a gap.
  for (int i = 0; i < 210; ++i) {
    const Vector3 at = Toward(i * 137.5f, 5 + std::sqrt(i * 1.f) * 6.2f);
    heap(at.WithY(-7 + kit.Roll(-1, 1)), kit.Roll(3.4f, 7));
  }
  for (int i = 0; i < 9; ++i)
    heap(Toward(i * 83, 30 + i * 4).WithY(8 + i % 4 * 5), kit.Roll(1.6f, 3));
  int kind = 0;
  for (const auto& [at, size] : {std::pair{Vector3{-9, 2.4f, 6}, 1.3f},
                                 {{10, 5, 14}, 1.7f},
                                 {{-18, 8, 26}, 2},
                                 {{4, 1.4f, 32}, 1.5f},
                                 {{22, 3, -4}, 1.2f}})
    FloatingIsland(kit, at, size, kind++);
  constexpr Paint cloths[] = {Coral, Aqua, Sun, Leaf, Orchid, 0xff88b0};
  {
    const auto fleet = kit.Part("fleet");
    for (int i = 0; i < 13; ++i) {
      if (i == 4) continue;  // the whale comes along there
      Balloon(kit, Toward(i * 71, 12 + i * 2.4f).WithY(5 + i * 5 % 17) + Vector3{0, 0, 12},
              cloths[i % 6], i % 2 ? Cream : White);
    }
  }
  // Whale is built towards +z, so 90 degrees sends it along +x. Soar sets the same yaw again when
  // it moves it.
  const auto away = kit.At({-8, 9.5f, 18}, 90);
  const auto whale = kit.Part("whale");
  Whale(kit, Paint(0xfff4fa, .6f), Paint(0xffd4dc, .6f));
}

// Bundle and name have to match the UnderWater location, through which the scenes reach this set.
const Commission deep("places/expo_deep", [](Work& work) {
  MakePlace(work, {.Bundle = ".films",
                   .Name = "expo_deep",
                   .Build = Deep,
                   .Day = "Environment mood=night fogColor=#1450a0 fogDensity=0.016 fogStart=6\n",
                   .BakeReach = 2,
                   .FarDistance = 60});
});
const Commission clouds("places/expo_clouds", [](Work& work) {
  MakePlace(work, {.Bundle = ".films",
                   .Name = "expo_clouds",
                   .Build = Clouds,
                   .Day = "Environment mood=dusk fogColor=#ffb8c0 fogDensity=0.006 fogStart=20\n",
                   .BakeReach = 2,
                   .FarDistance = 60});
});

void Circle(SceneObject& set, float seconds) {
  // The pose follows from `seconds` alone, not from the frame before, so a frame doesn't depend on
  // those drawn earlier. 34 degrees a second makes 136 in four seconds.
  set.FindDescendant("school")->SetLocalRotation(Quaternion::FromEuler({0, seconds * 34, 0}));
}

void Swim(SceneObject& set, float seconds) {
  // A scene names one Move, so Swim calls Circle itself to keep the school turning.
  Circle(set, seconds);
  SceneObject* whale = set.FindDescendant("whale");
  // Goes towards -x at 3.2 a second, from 12 to -.8 after four seconds; the yaw of 270 points the
  // head that way.
  whale->SetLocalPosition({12 - seconds * 3.2f, 9 + Sin(seconds * 40) * .5f, 16});
  whale->SetLocalRotation(
      Quaternion::FromEuler({Sin(seconds * 50) * 4, 270, Sin(seconds * 40) * 3}));
}

void Soar(SceneObject& set, float seconds) {
  set.FindDescendant("fleet")->SetLocalPosition(
      {Sin(seconds * 20) * .7f, seconds * .45f, -seconds * .3f});
  SceneObject* whale = set.FindDescendant("whale");
  // From x = -20 at 3 a second, it reaches -8 after four seconds and 4 after eight.
  whale->SetLocalPosition({-20 + seconds * 3, 13.5f + Sin(seconds * 45) * .8f, 15});
  whale->SetLocalRotation(Quaternion::FromEuler({Sin(seconds * 45) * 5, 90, 0}));
}

// Objects here are initialised in the order they stand in: the locations, the scenes that use
// them, then the films made of the scenes. Keep that order, or a film would be made from scenes
// that don't exist yet.
const Location UnderWater{".films", "expo_deep", "day"},
    AboveTheClouds{".films", "expo_clouds", "day"};

// The scenes last 4 + 4 + 4 + 8 = 20 seconds, and the melody in SeaMusic has 20 beats, five bars
// of four over five chords. Lengthen one and the other has to follow.
const std::vector<Scene> SeaScenes{
    {.Place = UnderWater,
     .Seconds = 4,
     .Eyes = {{1, 17, -44}, {0, 10, -30}},
     .Targets = {{0, 12, -14}, {0, 5, -8}},
     .FieldOfView = 52,
     .FadeIn = .6f,
     .Move = Circle},
    {.Place = UnderWater,
     .Seconds = 4,
     .Eyes = {{-9, 2.8f, -9}, {-3, 3, -8}},
     .Targets = {{0, 3.4f, 0}},
     .FieldOfView = 50,
     .Dissolve = .5f,
     .Move = Circle},
    {.Place = UnderWater,
     .Seconds = 4,
     .Eyes = {{-1, 3, -1}, {1, 3.4f, 0}},
     .Targets = {{2, 8, 16}, {-1, 8.4f, 16}},
     .FieldOfView = 56,
     .Dissolve = .5f,
     .Move = Swim},
    {.Place = UnderWater,
     .Seconds = 8,
     .Eyes = {{-2, 4.4f, 14}, {0, 2.6f, 21}},
     .Targets = {{0, 1.6f, 29}},
     .FieldOfView = 46,
     .Words = {"海は、まだ知らないことばかり。", "THE SEA STILL KEEPS ITS SECRETS", .2f, .8f, .2f},
     .Dissolve = .6f,
     .FadeOut = 1},
};

// Also 20 seconds in sum. The two scenes that fade, the first and the last, set a pale Dark; the
// two between them dissolve.
const std::vector<Scene> SkyScenes{
    {.Place = AboveTheClouds,
     .Seconds = 4,
     .Eyes = {{0, 3, -34}, {1, 5, -24}},
     .Targets = {{0, 4, 0}, {0, 6, 8}},
     .FieldOfView = 50,
     .FadeIn = .6f,
     .Dark = 0xfff0f0,
     .Move = Soar},
    {.Place = AboveTheClouds,
     .Seconds = 4,
     .Eyes = {{-3, 5.4f, -3}, {-5.4f, 5, -1.4f}},
     .Targets = {{-9, 4, 6}},
     .FieldOfView = 50,
     .Dissolve = .5f,
     .Move = Soar},
    {.Place = AboveTheClouds,
     .Seconds = 4,
     .Eyes = {{-2, 6, -2}, {0, 7, 0}},
     .Targets = {{-10, 12, 18}, {0, 13, 18}},
     .FieldOfView = 54,
     .Dissolve = .5f,
     .Move = Soar},
    {.Place = AboveTheClouds,
     .Seconds = 8,
     .Eyes = {{0, 9, -12}, {0, 17, -26}},
     .Targets = {{0, 7, 10}, {0, 6, 14}},
     .FieldOfView = 54,
     .Words = {"雲の上で、待ちあわせ。", "MEET ME ABOVE THE CLOUDS", .2f, .3f, .12f},
     .Dissolve = .6f,
     .FadeOut = 1,
     .Dark = 0xfff0f0,
     .Move = Soar},
};

Track SeaMusic(Dice& roll) {
  Tune tune(roll, 60, 4, "Am7 FM7 C G FM7", 2);
  // The lengths in a bar add up to four, a note without a number counting 1: the first has 1.5 +
  // .5 + 1 + 1.
  tune.Melody(Bell, 0,
              "E5:1.5 A5:.5 C6 B5 | A5:1.5 F5:.5 C6:2 | G5:1.5 E5:.5 C6 D6 | B5:2 D6:2 | C6:4",
              .45f);
  tune.Pattern(Strings, 4, "*", .3f, .3f)
      .Pattern(Guitar, 3, "1 3 2 4 3 2 4 3", .28f, -.3f)
      .Pattern(Bass, 2, "1 - - -", .5f);
  return tune.Recording().Echo(.4f, .5f);
}

Track SkyMusic(Dice& roll) {
  Tune tune(roll, 60, 4, "FM7 G Em7 Am7 FM7", 2);
  tune.Melody(Flute, 0,
              "C6:1.5 A5:.5 F5 A5 | B5:1.5 D6:.5 G5:2 | G5 B5 E6 D6 | C6:1.5 B5:.5 A5:2 | C6:4",
              .5f);
  tune.Pattern(Strings, 4, "*", .26f, .3f)
      .Pattern(Guitar, 4, "* - * * - * * -", .22f, -.3f)
      .Pattern(Bass, 2, "1 - 3 -", .5f)
      .Drums("s - s - s - s s", .2f);
  return tune.Recording().Echo(.3f, .45f);
}

// The Expo's text plays this film as @films/expo_sea, so a new name has to go into both places.
const Commission seaFilm = MakeFilm("expo_sea", SeaScenes, SeaMusic);
const Commission skyFilm = MakeFilm("expo_sky", SkyScenes, SkyMusic);

}  // namespace
}  // namespace Zorvan::Studio::Expo
