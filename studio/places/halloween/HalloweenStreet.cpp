/*
 * Builds the street that leads to the square, its two side lanes and the far view around the
 * place. Street lays the floors first, then puts up the gate, the lines of ghosts, the lamps and
 * the pumpkin piles, hands the side lanes to Lanes and at last closes the end behind the arrivals.
 * Beyond stands by itself: everything in it is backdrop, set in circles around the origin. Both
 * seed the kit with a name of their own before they roll.
 */
#include "studio/places/Palette.h"
#include "studio/places/halloween/Halloween.h"
#include "studio/places/halloween/HalloweenPictures.h"
#include "studio/places/halloween/HalloweenThings.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Skyline.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio::Halloween {

using namespace Palette;

namespace {

constexpr Paint Stones = 0xc8b4d0, Runner = 0xe0a88c;

// Turned at random, so that the one picture does not look the same at every spot, and shown only
// from near.
void Leaves(Kit& kit, Vector3 at, float size) {
  const auto near = kit.Shown(Reach::Near);
  const auto strewn = kit.At(at, kit.Roll(0, 360));
  Decal(kit, {}, {size, size}, White, FallenLeaves());
}

// Two pillars with pumpkins, and the street's name between them under a bow of iron.
void PumpkinGate(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  constexpr float Half = 3.7f;
  for (const float side : {-1.f, 1.f}) {
    kit.Post({side * Half, 0, 0}, .4f, 3);
    // The pillars lean two degrees in opposite directions. The post above was set before this turn
    // and stays upright.
    const auto pillar = kit.At({side * Half, 0, 0}, 0, 0, side * 2);
    kit.Box({}, {.86f, .3f, .86f}, Stone.Darker(.2f), .05f);
    kit.Tiled({.33f, .3f, .33f}, {-.66f, 0, 0}, {0, 2.9f, 0}, 1.2f, Stones, Patterns::Bricks());
    // The other three sides; the front was laid above without a turn. The bricks end at 3.2, where
    // the cap begins.
    for (const float yaw : {90.f, 180.f, 270.f}) {
      const auto turned = kit.At({}, yaw);
      kit.Tiled({.33f, .3f, .33f}, {-.66f, 0, 0}, {0, 2.9f, 0}, 1.2f, Stones, Patterns::Bricks());
    }
    kit.Box({0, 3.2f, 0}, {.9f, .2f, .9f}, Stone.Darker(.2f), .05f);
    Pumpkin(kit, {0, 3.4f, 0}, .48f, 180, side > 0 ? 0 : 3);
  }
  // Gives back a curve between the pillars: both ends at 3.3 high, the middle higher by `rise`.
  // The two bows peak at 5.6 and 4.85.
  const auto bow = [](float rise) {
    return [rise](float t) { return Vector3{(t * 2 - 1) * Half, 3.3f + Sin(t * 180) * rise, 0}; };
  };
  kit.Sweep(bow(2.3f), .06f, Iron, 18, 5);
  kit.Sweep(bow(1.55f), .05f, Iron, 18, 5);
  // Bars join the two bows at equal t, which means equal x, so they stand upright. They keep away
  // from the ends, where the bows run together.
  for (float t = .12f; t < .9f; t += .076f) kit.Rod(bow(1.55f)(t), bow(2.3f)(t), .03f, Iron, 4);
  // Once for each direction, so the name can be read coming and going. The .08 keeps the two
  // boards from sharing a plane.
  for (const float yaw : {0.f, 180.f}) {
    const auto side = kit.At({}, yaw);
    Signboard(kit, {0, 3.8f, .08f}, 3.7f, DarkWood,
              Signs::Board("かぼちゃ通り", "PUMPKIN LANE", 0x54308c, 0xffc860));
    kit.Lamp({0, 3.6f, 1.6f}, Candle, 2.6f, 7);
  }
  const auto cutOut = kit.Of(Finish::CutOut);
  // The heights follow the outer bow, which is 5.6 high in the middle and about 5 at the outer
  // bats.
  for (const float x : {-1.6f, 0.f, 1.7f})
    kit.Panel({x, x == 0 ? 5.75f : 5.1f, .1f}, {1.3f, .65f}, White, Bat());
}

void Paving(Kit& kit) {
  // Three strips that meet at x -1.4 and 1.4 without overlapping; the middle one is the coloured
  // runner.
  Floor(kit, {-StreetHalf, Gate}, {-1.4f, South}, 0, Stones, Patterns::Flagstones());
  Floor(kit, {-1.4f, Gate}, {1.4f, South}, 0, Runner, Patterns::Paving(), 1.6f);
  Floor(kit, {1.4f, Gate}, {StreetHalf, South}, 0, Stones, Patterns::Flagstones());
  // The lanes, which go on under the houses' eaves.
  Floor(kit, {-SquareHalf, WestLane}, {-StreetHalf, -16.7f}, 0, Stones, Patterns::Flagstones());
  // The outer leg of the lane starts where the cross piece ends, at -16.7 in the west and -8.9 in
  // the east. Both lie at height 0, so they may touch but must not overlap.
  Floor(kit, {-SquareHalf, -16.7f}, {-11.3f, South}, 0, Stones, Patterns::Flagstones());
  Floor(kit, {StreetHalf, EastLane}, {SquareHalf, -8.9f}, 0, Stones, Patterns::Flagstones());
  Floor(kit, {11.3f, -8.9f}, {SquareHalf, South}, 0, Stones, Patterns::Flagstones());
}

void Lanes(Kit& kit) {
  CrookedLamp(kit, {-11.9f, 0, -16.2f}, 250);
  CrookedLamp(kit, {11.9f, 0, -8.5f}, 120);
  GhostLine(kit, {-11.4f, 5, -12}, {-15.2f, 5, -11}, .3f, 3);
  GhostLine(kit, {-11.4f, 5, -6}, {-15.2f, 5, -7}, .3f, 3);
  GhostLine(kit, {11.4f, 5, -5}, {15.2f, 5, -6}, .3f, 3);
  GhostLine(kit, {-7, 5, -16.8f}, {-8, 5, -20.4f}, .3f, 3);
  GhostLine(kit, {7.6f, 5, -9}, {8.4f, 5, -12.6f}, .3f, 3);
  // The yaw turns each pile in towards the street: at x -11.9 atan2 gives about 1.25, and times
  // 57, roughly the degrees in a radian, that is 71. On the other side it is -71.
  for (const Vector3 at : {Vector3{-11.9f, 0, -4},
                           {11.9f, 0, -3.4f},
                           {-9.6f, 0, -17.1f},
                           {9.6f, 0, -9.2f},
                           {-14.6f, 0, -14.2f}})
    PumpkinPile(kit, at, std::atan2(-at.X, 4.f) * 57);
  Crates(kit, {-6.2f, 0, -20});
  Crates(kit, {6.4f, 0, -12.1f});
  for (const Vector3 at : {Vector3{-13.4f, 0, -8}, {13.2f, 0, -8}, {-9, 0, -18.8f}})
    Leaves(kit, at, 2.6f);
}

}  // namespace

void Street(Kit& kit) {
  const auto seeded = kit.Seeded("pumpkin street");
  Paving(kit);
  PumpkinGate(kit, {0, 0, -20});
  for (float z = -30.5f; z < -4; z += 4.4f) {
    // Only the lines past the gate at z -20 are hung, at -17.3, -12.9, -8.5 and -4.1, while leaves
    // lie along the whole street.
    if (z > -19) GhostLine(kit, {-4.3f, 5.5f, z}, {4.3f, 5.5f, z + 1.4f}, .7f, 7);
    Leaves(kit, {kit.Roll(-2.6f, 2.6f), 0, z + 2}, 2.8f);
  }
  CrookedLamp(kit, {-3.9f, 0, -26.2f}, 60);
  CrookedLamp(kit, {3.9f, 0, -25.2f}, 300);
  CrookedLamp(kit, {3.9f, 0, -12.7f}, 300);
  CrookedLamp(kit, {-3.9f, 0, -9.4f}, 90);
  for (const auto& [x, z] : {Vector2{-3.9f, -16.7f}, {3.8f, -9.1f}, {-3.8f, -2}, {3.8f, -2}})
    PumpkinPile(kit, {x, 0, z}, x > 0 ? 235 : 125);
  Lanes(kit);

  // Behind who arrives.
  Fence(kit, {{-StreetHalf, 0, Gate}, {StreetHalf, 0, Gate}});
  for (float x = -4; x < 4.1f; x += .9f) {
    // Leaves out the pumpkins at -.4 and .5, so the row parts in the middle.
    if (std::abs(x) > 1.2f)
      PlainPumpkin(kit, {x, 0, Gate - .2f}, kit.Roll(.36f, .5f),
                   Orange.Mixed(0xf4e0b8, kit.Roll(0, .6f)));
  }
  // Goes on for 3 beyond the gate line, so that the maples and lamps there have ground to stand
  // on.
  Floor(kit, {-7.6f, Gate - 3}, {7.6f, Gate}, 0, Stones, Patterns::Flagstones());
  for (const float side : {-1.f, 1.f}) {
    Maple(kit, {side * 5.2f, 0, Gate - 1.2f}, 1.1f);
    CrookedLamp(kit, {side * 2.2f, 0, Gate - .9f}, side * 60);
  }
}

void Beyond(Kit& kit) {
  const auto seeded = kit.Seeded("beyond pumpkin street");
  const auto backdrop = kit.Shown(Reach::Backdrop);
  // Flat out to radius 34, then falling away. It lies .3 below the floors of the place, so it
  // never shares their height.
  kit.Lathe({0, -.3f, 0}, {{420, -5}, {130, -1}, {34, 0}, {0, 0}}, 0x5c5490, 32);
  for (int i = 0; i < 13; ++i)
    Mountain(kit, Toward(i * 27.7f + 14, kit.Roll(110, 150)).WithY(-3), kit.Roll(34, 54),
             kit.Roll(18, 38), 0x4c4488, 0x8068b8);
  // A village on the slopes, all of whose windows are awake.
  for (int i = 0; i < 40; ++i) {
    // With 137.5 degrees from one house to the next, they scatter all round and do not line up in
    // rays.
    const Vector3 at = Toward(i * 137.5f, kit.Roll(46, 96));
    const float width = kit.Roll(3, 5), height = kit.Roll(5, 10);
    // Adding 180 to the direction turns the front, where the windows go, back towards the middle.
    const auto here = kit.At(at, kit.Roll(-20, 20) + 180 + i * 137.5f, 0, kit.Roll(-4, 4));
    const Paint wall = Paint(0x7c68a8).Mixed(0x9c6c94, kit.Roll(0, 1));
    kit.Box({}, {width, height, width}, wall);
    kit.Lathe({0, height, 0}, {{width * .85f, 0}, {width * .35f, width * .7f}, {0, width * 1.7f}},
              0x4c3c80, 5);
    for (float y = 1.4f; y < height - 1; y += 2.1f) {
      for (const float x : {-.24f, .24f}) {
        // A roll of one in four leaves this window out, so the fronts differ.
        if (kit.Roll.OneIn(4)) continue;
        kit.Panel({x * width, y, width / 2 + .04f}, {.8f, 1}, {0xffc060, .9f});
      }
    }
  }
}

}  // namespace Zorvan::Studio::Halloween
