/*
 * Builds the middle of the place and the two gardens beside it: the square with its great pumpkin,
 * the pumpkin patch on the side of negative x and the graveyard on the other. Square, PumpkinPatch
 * and SleepersGarden each seed the kit with a name before their first roll, then lay a floor and
 * set things on it. What At, Scaled, Of and Shown return is kept in a variable because it holds
 * for everything built until its scope ends, so the braces here decide what is moved, scaled or
 * cut out.
 */
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/halloween/Halloween.h"
#include "studio/places/halloween/HalloweenPictures.h"
#include "studio/places/halloween/HalloweenThings.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"

namespace Zorvan::Studio::Halloween {

using namespace Palette;

namespace {

// Lines uses these as well, to find the height at which its garlands start.
constexpr float Radius = 3.1f, Plinth = .5f;

void GreatPumpkin(Kit& kit) {
  kit.Post({}, 3.9f, 5);
  // Pairs of radius and height. The step at .25 high, between radius 4.05 and 3.7, carries the
  // ring of candles and small pumpkins set at 3.85 below.
  kit.Lathe({}, {{4.1f, 0}, {4.05f, .24f}, {3.7f, .25f}, {3.65f, Plinth}, {0, Plinth}},
            Stone.Darker(.12f), 28);
  Pumpkin(kit, {0, Plinth, 0}, Radius, 180, 0);
  // It smiles at those who come from behind, too.
  {
    const auto turned = kit.At({0, Plinth, 0});
    const auto scaled = kit.Scaled(Radius);
    const auto cutOut = kit.Of(Finish::CutOut);
    kit.Surface(
        12, 8,
        [](float u, float v) {
          // Repeats OnPumpkin from HalloweenThings.cpp for radius 1.025, with its .8 of squatness
          // and half the stretch in height (1.0125). The two must change together, or this face
          // sinks into the pumpkin or floats off it.
          const float turn = 54 - u * 108, way = .25f + v * .5f;
          const float out = std::pow(Sin(way * 180), .8f) * 1.025f;
          return Vector3{Sin(turn) * out, .8f * (1 - Cos(way * 180)) * 1.0125f, Cos(turn) * out};
        },
        White.Glowing(1), PumpkinFace(1));
  }
  // Vines that wind down to the ground.
  for (const float yaw : {50.f, 140.f, 215.f, 300.f}) {
    const auto turned = kit.At({0, Plinth, 0}, yaw);
    const auto vine = [](float t) {
      // Runs from 172 degrees, beside the stem, to 22, low on the flank. The block above has ended
      // and its scale with it, so Radius is multiplied in here: the vine starts about 5 above the
      // plinth and ends about .2 above it.
      const float way = 172 - t * 150, out = std::pow(Sin(way), .8f) * Radius * 1.03f;
      return Vector3{Sin(t * 600) * .22f, .8f * (1 - Cos(way)) * Radius * 1.02f, out};
    };
    kit.Sweep(
        vine, [](float t) { return .09f - t * .05f; }, 0x6c9448, 16, 5);
    const auto cutOut = kit.Of(Finish::CutOut);
    for (const float t : {.25f, .45f, .66f, .85f}) {
      // The leaves take their places from the same curve as the stalk, so they stay on it if it is
      // bent otherwise.
      const auto there = kit.At(vine(t), t * 700, -40);
      kit.Panel({0, -.1f, .08f}, {.9f, .9f}, 0x7cb050, Greenery::BroadLeaf());
    }
  }
  for (float yaw = 15; yaw < 360; yaw += 30) {
    const Vector3 at = Toward(yaw, 3.85f).WithY(.25f);
    // Yaw goes 15, 45, 75 and so on, so candles (15, 75, …) and pumpkins (45, 105, …) take turns.
    if (static_cast<int>(yaw) % 60 == 15) {
      CandleGroup(kit, at);
    } else {
      PlainPumpkin(kit, at, .21f, yaw > 180 ? Paint(0xf4ecd8) : Orange);
    }
  }
}

// Lines of lanterns run from the stem to eight poles.
void Lines(Kit& kit) {
  for (float yaw = 22.5f; yaw < 360; yaw += 45) {
    const Vector3 foot = Toward(yaw, 7.6f);
    kit.Post(foot, .14f, 4);
    kit.Rod(foot, foot + Vector3{0, 4, 0}, .07f, DarkWood, 6);
    // yaw / 45 is .5, 1.5, … 7.5 and is cut to 0 to 7, so each face appears on two poles.
    Pumpkin(kit, foot + Vector3{0, 3.95f, 0}, .28f, yaw, static_cast<int>(yaw / 45) % Faces);
    Garland(kit, {0, Plinth + Radius * 1.75f, 0}, foot + Vector3{0, 4, 0}, .5f, Hanging::Lanterns,
            5);
    // Leads to the next pole. The last one, at 337.5, reaches 382.5, which is the first pole
    // again, and so the ring closes.
    GhostLine(kit, foot + Vector3{0, 3.9f, 0}, Toward(yaw + 45, 7.6f).WithY(3.9f), .5f, 3);
  }
}

void Bats(Kit& kit) {
  const auto flock = kit.Part("bats");
  const auto cutOut = kit.Of(Finish::CutOut);
  for (int i = 0; i < 11; ++i) {
    // Steps of 34 degrees take the eleven bats once round, the last at 340, without two in one
    // direction.
    const auto flying = kit.At(Toward(i * 34, kit.Roll(8, 13)).WithY(kit.Roll(7.5f, 12)), i * 34.f,
                               kit.Roll(-25, 25), kit.Roll(-20, 20));
    kit.Panel({}, {1.7f, .85f}, White, Bat());
  }
}

void Corners(Kit& kit) {
  for (const float side : {-1.f, 1.f}) {
    Maple(kit, {side * 7.6f, 0, -.9f}, 1.05f);
    Maple(kit, {side * 13.2f, 0, 23}, .95f);
    PumpkinPile(kit, {side * 4.9f, 0, -1}, 180 - side * 30);
    CrookedLamp(kit, {side * 4.7f, 0, 22.4f}, 180);
    Fence(kit, {{side * 11.8f, 0, North}, {side * 15.4f, 0, North}});
  }
  Bench(kit, {-10.6f, 0, 6.8f}, 70);
  Bench(kit, {10.6f, 0, 7.2f}, 290);
  Bench(kit, {-10.2f, 0, 15}, 115);
  Stall(kit, {-9.4f, 0, 20.6f}, 155, Stalls::PumpkinSoup);
  Cauldron(kit, {9.6f, 0, 20.9f});
}

}  // namespace

void Square(Kit& kit) {
  const auto seeded = kit.Seeded("pumpkin square");
  Floor(kit, {-SquareHalf, South}, {SquareHalf, North}, 0, 0xd0b8cc, Patterns::Paving());
  // From here on the great pumpkin's middle is the origin.
  const auto here = kit.At(Center);
  constexpr Paint violet = 0x9c84c8, amber = 0xe8a470, sand = 0xd8c4d4;
  // 4.1 is the plinth's outer radius, so the rings begin right at its foot.
  StoneRings(kit, {}, 4.1f, {violet, sand, sand, amber, sand, sand, violet, sand, sand, amber});
  GreatPumpkin(kit);
  Lines(kit);
  Bats(kit);
  // `here` still holds, so its opposite is laid on top to cancel it: Corners counts from the
  // origin of the whole place again.
  const auto back = kit.At(-Center);
  Corners(kit);
}

void PumpkinPatch(Kit& kit) {
  const auto seeded = kit.Seeded("pumpkin patch");
  constexpr float Low = 4.4f, High = 16;
  Floor(kit, {-GardenEnd, Low}, {-SquareHalf, High}, 0, 0xa8806c, Patterns::Asphalt());
  // Furrows, between which one walks.
  for (float z = Low + .8f; z < High; z += 1.3f)
    kit.Sweep(
        [&](float t) {
          // The middle of the furrow lies .04 under the ground, so of its radius of .13 only .09
          // rises above it.
          return Vector3{Math::Lerp(-28.6f, -16.4f, t), -.04f, z + Sin(t * 900) * .06f};
        },
        .13f, 0x8c6454, 7, 4);
  // One plant: a pumpkin whose size and colour are rolled, with three leaves around it that show
  // only from near.
  const auto bed = [&](Vector3 at) {
    PlainPumpkin(kit, at, kit.Roll(.3f, .55f), Orange.Mixed(0xf8d078, kit.Roll(0, .5f)));
    const auto near = kit.Shown(Reach::Near);
    const auto cutOut = kit.Of(Finish::CutOut);
    for (int leaf = 0; leaf < 3; ++leaf) {
      const auto turned = kit.At(at, leaf * 130 + kit.Roll(0, 60), -50);
      kit.Panel({0, .3f, .2f}, {.7f, .7f}, 0x74a850, Greenery::BroadLeaf());
    }
  };
  // Two rows keep close to the railings, the second moved by half a unit, which leaves the ground
  // between them to walk on.
  for (float x = -27.8f; x < -16; x += 1.15f) {
    bed({x, 0, Low + .55f + kit.Roll(-.15f, .15f)});
    bed({x + .5f, 0, High - .6f + kit.Roll(-.15f, .15f)});
  }
  // A loose ring around the scarecrow; both use the same middle, so they must be moved together.
  for (int i = 0; i < 6; ++i) bed(Vector3{-21.6f, 0, 9.8f} + Toward(i * 60, kit.Roll(1, 1.4f)));
  Scarecrow(kit, {-21.6f, 0, 9.8f}, 90);
  Pumpkin(kit, {-16.5f, 0, 5.6f}, .7f, 60, 1);
  Pumpkin(kit, {-16.5f, 0, 14.8f}, .62f, 120, 2);
  CrookedLamp(kit, {-27.6f, 0, 14.4f}, 110);
  CrookedLamp(kit, {-27.6f, 0, 6.2f}, 70);
  kit.Lamp({-21, 2.6f, 7}, Candle, 2, 8);
  kit.Lamp({-21, 2.6f, 13}, Candle, 2, 8);
  for (const float z : {Low, High}) {
    Railing(kit, {-GardenEnd, 0, z}, {-SquareHalf - .2f, 0, z}, Wood);
    Fence(kit, {{-GardenEnd, 0, z}, {-SquareHalf, 0, z}});
    // Puts the maples outside the railing, at z 1.8 and 18.6.
    const float beyond = z == Low ? -2.6f : 2.6f;
    for (float x = -26; x < -16; x += 4.2f) Maple(kit, {x, 0, z + beyond}, kit.Roll(.95f, 1.25f));
  }
  // Only the far end is closed here; the side towards the square stays open.
  Fence(kit, {{-GardenEnd, 0, Low}, {-GardenEnd, 0, High}});
}

void SleepersGarden(Kit& kit) {
  const auto seeded = kit.Seeded("sleepers' garden");
  constexpr float Low = 1.6f, High = 16;
  Floor(kit, {SquareHalf, Low}, {GardenEnd, High}, 0, 0x7ca088, Patterns::Lawn());
  // Lies .01 above the lawn, as two surfaces at one height would flicker.
  kit.Tiled({SquareHalf, .01f, 8.2f}, {13.4f, 0, 0}, {0, 0, 1.8f}, 1.8f, 0xb8acc8,
            Patterns::Flagstones());
  GnarledTree(kit, {21.4f, 0, 11.4f}, 1.35f, 200);
  // Counts through all the stones, 0 to 14, so the three epitaphs come round in turn, five times
  // each.
  int words = 0;
  for (float x = 17.4f; x < 28; x += 2.2f) {
    // The back row is turned by 180 and the front row is not, so both show their words to the
    // middle of the garden.
    Headstone(kit, {x, 0, High - .9f}, 180 + kit.Roll(-14, 14), words++);
    Headstone(kit, {x + .6f, 0, Low + .9f}, kit.Roll(-14, 14), words++);
    // The count is 2, 4, 6, 8 and 10 here, so candles go by turns to the front row (2, 6, 10) and
    // the back row (4, 8).
    if (words % 4 == 0) CandleGroup(kit, {x + .9f, 0, High - 1.3f});
    if (words % 4 == 2) CandleGroup(kit, {x + 1.5f, 0, Low + 1.3f});
  }
  for (const float x : {18.2f, 20.6f, 23.f, 25.4f}) {
    Headstone(kit, {x, 0, 6.5f + kit.Roll(-.3f, .3f)}, 240 + kit.Roll(-20, 20), words++);
    // 23 itself does not pass, so only the stone at 25.4 gets a second one behind it.
    if (x > 23) Headstone(kit, {x, 0, 11.4f}, 290 + kit.Roll(-20, 20), words++);
  }
  for (const float x : {19.3f, 24.3f}) CandleGroup(kit, {x, 0, 6.4f});
  CrookedLamp(kit, {16.3f, 0, 7.3f}, 60);
  CrookedLamp(kit, {27.6f, 0, 12.6f}, 240);
  Pumpkin(kit, {16.4f, 0, 11}, .5f, 250, 2);
  for (const float z : {4.5f, 13.f}) kit.Lamp({22, 2.4f, z}, 0xa0b0ff, 2.2f, 8);
  for (const float z : {Low, High}) {
    Railing(kit, {SquareHalf + .2f, 0, z}, {GardenEnd, 0, z}, Iron, 1.2f);
    Fence(kit, {{SquareHalf, 0, z}, {GardenEnd, 0, z}});
    for (float x = 18; x < 28; x += 4.6f)
      GnarledTree(kit, {x, 0, z + (z == Low ? -2.4f : 2.4f)}, kit.Roll(1, 1.3f), kit.Roll(0, 360));
  }
  Fence(kit, {{GardenEnd, 0, Low}, {GardenEnd, 0, High}});
}

}  // namespace Zorvan::Studio::Halloween
