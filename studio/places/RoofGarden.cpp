// On top of the broadcast tower: the lift in the south, a pool, a lawn and a bar under strings of
// bulbs, and the whole city around.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/LawnFlowers.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// The roof is a square of 24 by 24 around the origin with its floor at y = 0; the street lies 23
// below.
constexpr float Half = 12, Street = -23;

// Builds one side, at z = Half, and turns it by 0, 90, 180 and 270 degrees. `side` holds the
// turned frame until its pass of the loop ends, so what is built while it lives turns with it.
void Parapet(Kit& kit) {
  for (float yaw = 0; yaw < 360; yaw += 90) {
    const auto side = kit.At({}, yaw);
    // A box stands on its y: -.6 + .85 = .25, just where the railing begins. The extra .5 in width
    // lets the walls, .5 thick around z = 12, fill the corners out to 12.25.
    kit.Box({0, -.6, Half}, {Half * 2 + .5f, .85, .5}, Cream);
    Railing(kit, {-Half, .25, Half}, {Half, .25, Half}, White, .75f);
    for (const float x : {-7.5f, 7.5f}) Planter(kit, {x, 0, Half - .55f}, 4, Cream);
    const Vector3 corner{Half - 1.7f, 0, Half - 1.7f};
    FlowerBed(kit, corner, 1.2f);
    yaw == 0 || yaw == 270 ? Palm(kit, corner.WithY(.3f)) : Tree(kit, corner.WithY(.3f), .9f);
  }
  // The fence goes into a part of its own; its first corner is repeated at the end to close the
  // ring.
  const auto brink = kit.Part("brink");
  Fence(kit,
        {{-Half, 0, Half}, {Half, 0, Half}, {Half, 0, -Half}, {-Half, 0, -Half}, {-Half, 0, Half}});
}

// The house is 2.8 deep around z = -1.4, so its front is at 0 of this frame, where the doorway
// stands. Its back comes to -11.8 on the roof, still within Half.
void Lift(Kit& kit) {
  const auto here = kit.At({0, 0, -9});
  {
    const auto solid = kit.Solid();
    kit.Box({0, 0, -1.4}, {6.4, 4.2, 2.8}, 0xd8d0f4);
  }
  kit.Box({0, 4.2, -1.3}, {6.9, .3, 3.3}, Violet, .08f);
  Doorway(kit, Violet);
  VendingMachine(kit, {2.4, 0, .4}, 0x3c8ce8);
  PottedPalm(kit, {-2.3, 0, .6}, 1.2f);
  Mast(kit, {0, 4.5, -1.4}, 14);
}

void Pool(Kit& kit) {
  const auto here = kit.At({6.6, 0, 3});
  kit.Block({}, {5, .9, 8});
  for (const float side : {-1, 1}) {
    kit.Box({side * 2.3f, 0, 0}, {.4, .36, 8}, White, .05f);
    // The ends are .005 lower than the sides: they overlap by .05 at the corners, and two tops at
    // one height would flicker.
    kit.Box({0, 0, side * 3.8f}, {4.3, .355, .4}, White, .05f);
    kit.Lamp({0, .9, side * 2}, 0x70e0ff, 2.4f, 6);
    const auto afloat = kit.At({side * .8f, .3, side * 1.8f});
    for (int i = 0; i < 6; ++i) {
      // Six arcs of 60 degrees in two colours by turns make one swimming ring; i = 1 runs from 60
      // to 120.
      kit.Sweep([i](float t) { return Toward((i + t) * 60, .42f); }, .15f,
                i % 2 ? White : Candy(side > 0 ? 0 : 1), 3, 7);
    }
  }
  // Last, since the finish holds to the end of the function. The sheet is 4.3 by 7.3, so its edges
  // are hidden in the rims, whose inner faces are 4.2 and 7.2 apart.
  const auto water = kit.Of(Finish::Water);
  kit.Mat({0, .26, 0}, {4.3, 7.3}, {0x48d0e8, .6f});
}

void Deckchair(Kit& kit, Vector3 foot, float yaw, Paint cloth) {
  const auto here = kit.At(foot, yaw);
  kit.Block({}, {.7, .9, 1.6});
  kit.Box({0, 0, .1}, {.66, .22, 1.3}, Wood);
  kit.Box({0, .22, .25}, {.6, .08, 1.05}, cloth, .035f);
  const auto back = kit.At({0, .24, -.25}, 0, -50);
  kit.Box({}, {.6, .75, .08}, cloth, .035f);
}

// Its marker is the middle of its screen.
void Jukebox(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  constexpr float Radius = .8f, Shoulder = 1.4f, Front = .3f;
  constexpr Paint Plum = 0x6c54c8;
  kit.Block({}, {Radius * 2 + .1f, 2.2, .75});
  kit.Box({}, {Radius * 2 + .16f, .14, .8}, Cream, .04f);
  kit.Box({}, {Radius * 2, Shoulder, Front * 2}, Plum);
  {
    // Tipped over, the drum runs from z = -.295 to .295, a hair inside the box's .3, so that their
    // faces don't coincide where they overlap.
    const auto onItsSide = kit.At({0, Shoulder, .005f - Front}, 0, 90);
    kit.Drum({}, Radius, Front * 2 - .01f, Plum, 28);
  }
  for (int tube = 0; tube < 2; ++tube) {
    const float radius = Radius - .03f - tube * .1f;
    const Paint light = Candy(tube * 2).Glowing(.94f);
    kit.Sweep(
        [=](float t) {
          return Vector3{Cos(t * 180) * radius, Shoulder + Sin(t * 180) * radius, Front};
        },
        .045f, light, 16, 6);
    for (const float x : {-radius, radius})
      kit.Rod({x, .14, Front}, {x, Shoulder, Front}, .045f, light, 6);
  }
  kit.Box({0, .95, Front}, {1.2, .68, .06}, Gold, .02f);
  // .95 + .68 / 2 = 1.29; the screen's face is at Front + .03, and the marker .01 before it.
  kit.Mark("jukebox", {0, 1.29, Front + .04f});
  PlumpStar(kit, {0, 1.83, Front + .03f}, .16f, Gold.Glowing(1));
  for (int key = 0; key < 6; ++key)
    kit.Ball({(key - 2.5f) * .17f, .84, Front}, .045f, Candy(key).Glowing(.8f));
  for (const float x : {-.3f, .3f}) {
    const auto cone = kit.At({x, .47, Front + .01f}, 0, 90);
    kit.Lathe({}, {{.26, 0}, {.22, .03}}, Gold.Glowing(.3f), 16);
    kit.Lathe({}, {{.22, .03}, {.08, 0}, {0, .04}}, Ink, 16);
  }
  kit.Lamp({0, 1.2, 1.1}, 0xff90d0, 1.8f, 4);
}

void Lawn(Kit& kit) {
  kit.Tiled({-10.5, .006, -1.5}, {7, 0, 0}, {0, 0, 9}, 1.5f, Grass, Patterns::Lawn());
  CherryTree(kit, {-7.4, 0, 4.6}, 1.05f);
  Decal(kit, {-6.6, 0, 3.4}, {4, 4}, 0xffb8d0, Greenery::Petals());
  Bench(kit, {-7.6, 0, 1.6}, 110);
  for (float z = -1; z < 7.5f; z += 1.1f)
    Tuft(kit, {-10.2, 0, z}, {.9, .5}, White, Greenery::Flowers());
  LawnFlowers(kit, {-10, -1.2f}, {-3.8f, 7.2f}, [](Vector3) { return true; });
}

void Bulbs(Kit& kit) {
  Garland(kit, {-3.3, 3.85, -5}, {3.3, 3.85, -5}, .4f, Hanging::Flags, 17);
  for (const float z : {-5.f, 1.5f, 8.f}) {
    for (const float x : {-3.3f, 3.3f}) {
      const auto solid = kit.Solid();
      kit.Lathe({x, 0, z}, {{.12, 0}, {.05, .2}, {.05, 3.9}, {0, 4}}, White, 6);
      // From post to post is 6.5: -5, 1.5, 8. The last row has no next one to reach.
      if (z < 8) Garland(kit, {x, 3.85, z}, {x, 3.85, z + 6.5f}, .6f, Hanging::Bulbs, 12);
      HangingBasket(kit, {x * .9f, 3.5, z}, .6f);
      kit.Rod({x, 3.5, z}, {x * .89f, 3.5, z}, .02f, White);
    }
  }
}

// A ring of roses that frames the wheel.
void MoonGate(Kit& kit, Vector3 foot) {
  // The angle runs from -145 to 145 with 0 at the top, 4.15 up. The 70 degrees left open are the
  // way through: both ends come down to the floor, as 1.85 + Cos(145) * 2.3 is about -.03.
  const auto here = kit.At(foot);
  const auto ring = [](float t) {
    return Vector3{Sin(t * 290 - 145) * 2.3f, 1.85f + Cos(t * 290 - 145) * 2.3f, 0};
  };
  {
    const auto fading = kit.Of(Finish::CutOut);
    kit.Sweep(ring, .07f, White, 28);
  }
  for (int i = 0; i <= 24; ++i) {
    kit.Foliage(ring(i / 24.f), Vector3::One() * .24f, 0x3c8c54, 0xa4d860, 6, Greenery::Leaves());
    kit.Foliage(ring(i / 24.f) - Vector3{0, 0, .15}, Vector3::One() * .17f,
                Candy(i % 2 * 3).Glowing(.3f), {0xffe8e8, .3f}, 5, Greenery::Blossom());
    if (i % 4 == 0) kit.Lamp(ring(i / 24.f) - Vector3{0, 0, .7}, 0xffd8d0, 1, 3.5f);
  }
  for (const float x : {-1.7f, 1.7f}) kit.Block({x, 0, 0}, {.9, 1, .4});
}

void Aisle(Kit& kit) {
  // The path begins .2 before the lift's front at z = -9 and ends at 6.6, just beyond the gate at
  // 6.4.
  kit.Tiled({-1.1, .012, -8.8}, {2.2, 0, 0}, {0, 0, 15.4}, 1.1f, 0xa8d8e0, Patterns::Chequers());
  for (const float x : {-2.4f, 2.4f}) {
    const auto along = kit.At({x, 0, 3.6}, 90);
    Planter(kit, {}, 2.6f, Cream);
    FlowerPot(kit, {2.1, 0, 0}, .9f);
  }
  for (const float z : {-2, 3}) kit.Lamp({0, 3, z}, Warm, 3, 8);
  MoonGate(kit, {0, 0, 6.4});
}

void City(Kit& kit) {
  const Vector3 below{0, Street, 0};
  Tower(kit, below, {Half * 2, -Street - 5, Half * 2}, 0xe0d8f8);
  Skyline(kit, below, {0, 80});
  // Keeps lots off the tower's square, 20 to each side, and off the plaza's circle of 20 around z
  // = 42. lot.Y cancels out, so the distance is level: x = 10, z = 42 passes the first test and
  // fails the second.
  Neighbourhood(kit, below, 125, [](Vector3 lot) {
    return std::max(std::abs(lot.X), std::abs(lot.Z)) > 20 &&
           (lot - Vector3{0, lot.Y, 42}).Length() > 20;
  });
  BigWheel(kit, below + Vector3{0, 0, 150}, 36);
  DistantHill(kit, below + Vector3{235, -2, 42});
  Balloon(kit, {-34, 22, 95}, Candy(0), Cream);
  // Holds to the end of the function, so the plaza and its trees come under it.
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto plaza = kit.At({0, Street - 1.5f, 42});
  kit.Drum({}, 20, .1f, 0xe4d0bc, 20);
  kit.Drum({}, 3.4f, .5f, {0x48c0e4, .7f}, 16);
  for (float yaw = 38; yaw < 360; yaw += 90) CherryTree(kit, Toward(yaw, 12), 1.4f);
}

void Build(Kit& kit) {
  Floor(kit, {-Half, -Half}, {Half, Half}, 0, 0xe0b488, Patterns::Planks());
  Parapet(kit);
  Lift(kit);
  Pool(kit);
  for (const float x : {5.4f, 7.8f}) Deckchair(kit, {x, 0, -3}, 0, Candy(x < 6 ? 0 : 2));
  Parasol(kit, {6.6, 0, -3.6}, Gold, Cream);
  Lawn(kit);
  Stall(kit, {-8.5, 0, -5.6}, 60, Stalls::SkyCafe);
  CafeTable(kit, {-5.4, 0, -3}, Gold);
  Rug(kit, {0, 0, 9}, 2.3f, 0x98d8e0, 0x4898c0);
  for (const float side : {-1, 1}) {
    Sofa(kit, {side * 2, 0, 9}, side * -60, 1.9f, side > 0 ? 0xf890a8 : 0xffc870);
    Bollard(kit, {side * 3.3f, 0, 11});
  }
  Jukebox(kit, {5.2, 0, 9.6}, 225);
  Bulbs(kit);
  Aisle(kit);
  City(kit);
}

// `air` closes the line of each hour, so fog and shadows are alike in all three; its leading space
// parts it from the mood. In Life, "jukebox_1" is the marker that Jukebox makes, and the indented
// line below puts the music there.
const Commission roof("places/roof", [](Work& work) {
  const std::string air = " shadowReach=20 fogDensity=0.003\n";
  MakePlace(work, {.Bundle = "Roof",
                   .Name = "roof",
                   .Build = Build,
                   .IsOpenAir = true,
                   .Day = "Environment mood=day" + air,
                   .Dusk = "Environment mood=dusk" + air,
                   .Night = "Environment mood=night" + air,
                   .Life = "object birds thing=street/birds.thing at=0,8,12\n"
                           "node jukebox_1\n  object music thing=street/jukebox.thing\n",
                   .Sounds = {{"field/pool.ogg", {6.6, .3, 2}, 3, 9}},
                   .Turns = Place::Turning{"wheel", Vector3::Forward(), 240},
                   .BakeReach = 3});
});

}  // namespace
}  // namespace Zorvan::Studio
