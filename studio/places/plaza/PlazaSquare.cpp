/*
 * Paves the square, furnishes it and builds the fountain in its middle. Square lays the floor in
 * the coordinates of the whole place, then moves the origin to Center and calls Quarter under four
 * turns of 90 degrees; what it places after that still counts from the fountain. Fountain sets the
 * same origin for itself and calls Jets for the water in the air.
 */
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/plaza/Plaza.h"

namespace Zorvan::Studio::Plaza {

using namespace Palette;

namespace {

// The caller turns it four times about the fountain.
void Quarter(Kit& kit) {
  // An avenue leads from the rings to each way out.
  kit.Tiled({-1.5, .006, 8.9}, {3, 0, 0}, {0, 0, 13.1}, 1.5f, 0xe8c4b4, Patterns::Flagstones());
  // The strips grow towards -x from their starting edge, so they cover -1.85 to -1.5 and 1.5 to
  // 1.85, right beside the avenue. All three run from 8.9 to 22, the edge of the square.
  for (const float x : {-1.5f, 1.85f}) {
    kit.Tiled({x, .006, 8.9}, {0, 0, 13.1}, {-.35, 0, 0}, 1.6f, 0x84acd0, Patterns::Setts());
  }
  const Vector3 cherry{8.2, 0, 10.4}, corner{15, 0, 15};
  // Bands divide the wide pavement, and rings lie around the trees.
  kit.Tiled({1.85f, .003f, 12.6f}, {11.1f, 0, 0}, {0, 0, .35f}, 1.6f, 0xd8a898, Patterns::Setts());
  // This band stops at z = 12.6, where the other one begins, so they meet at the corner without
  // overlapping. Bands lie at .003, rings at .002 and the avenue at .006: surfaces at one height
  // would flicker where they cross.
  kit.Tiled({12.95f, .003f, 1.85f}, {0, 0, 10.75f}, {-.35f, 0, 0}, 1.6f, 0xd8a898,
            Patterns::Setts());
  StoneRings(kit, cherry.WithY(.002f), 2, {0xecdccc, 0x84acd0});
  StoneRings(kit, corner.WithY(.002f), 1.7f, {0xecdccc, 0xeca890});
  for (const float yaw : {-27.f, 27.f}) FlowerPot(kit, Toward(yaw, 9.5f), 1.05f);
  FlowerBed(kit, cherry, 1.9f);
  CherryTree(kit, cherry.WithY(.3f), kit.Roll(1.15f, 1.35f));
  for (float yaw = 0; yaw < 360; yaw += 120) {
    // The height grows a little with the turn, to 0, .0024 and .0048, so that no two of the petal
    // decals share a plane.
    const auto strewn = kit.At(cherry + Toward(yaw, 2.6f).WithY(yaw / 50000), yaw);
    const auto near = kit.Shown(Reach::Near);
    Decal(kit, {}, {3.2, 3.2}, 0xffb8d0, Greenery::Petals());
  }
  FlowerBed(kit, corner, 1.6f);
  Tree(kit, corner.WithY(.3f), kit.Roll(1.1f, 1.3f));
  kit.Lamp(corner + Vector3{-1.8, 2, -1.8}, 0xfff0c0, 2.2f, 7);
  Bench(kit, {6.6, 0, 8.5}, 220);
  Bench(kit, {13.5, 0, 13.5}, 225);
  Bollard(kit, Toward(45, 6.4f));
  kit.Lamp({0, 3.3, 6}, Warm, 1.6f, 8);  // the shine of the crescent
  // Whoever arrives stands in the light.
  Garland(kit, {-3.9f, 4.2f, 12}, {3.9f, 4.2f, 12}, .5f, Hanging::Lanterns, 8);
  kit.Lamp({0, 2.8f, 10.2f}, Warm, 1.3f, 6.5f);
  for (const float x : {-3.9f, 3.9f}) {
    StreetLamp(kit, {x, 0, 12}, x > 0 ? 0 : 180);
    StreetLamp(kit, {x, 0, 18.4}, x > 0 ? 0 : 180);
    Garland(kit, {x, 4.3, 12}, {x, 4.3, 18.4}, .5f, Hanging::Lanterns, 7);
  }
}

void Jets(Kit& kit) {
  const auto glass = kit.Of(Finish::Glass);
  // Twelve jets, from 15 to 345 degrees.
  for (float yaw = 15; yaw < 360; yaw += 30) {
    const auto turned = kit.At({}, yaw);
    // The path of a jet for t from 0 to 1. It leaves the upper bowl at height 1.58, is highest at
    // about 1.71 when t is near .23, and comes down at height .28, 2.4 metres from the middle,
    // just under the water of the basin at .32.
    const auto jet = [](float t) {
      return Vector3{0, 1.58f + 1.1f * t - 2.4f * t * t, 1.3f + t * 1.1f};
    };
    kit.Sweep(
        jet, [](float t) { return .018f + t * .02f; }, Paint(0xd8f6ff, .8f).Faded(.55f), 7, 4);
    kit.Egg(jet(1), {.17, .08, .17}, White.Glowing(.8f).Faded(.6f), 6);
  }
}

}  // namespace

void Square(Kit& kit) {
  const auto seeded = kit.Seeded("square");
  Floor(kit, {-22, -12}, {22, 32}, 0, 0xe4d0bc, Patterns::Paving());
  // From here on a position counts from the fountain: the stall at z = 16.5 stands at 26.5 in the
  // whole place.
  const auto here = kit.At(Center);
  constexpr Paint sand = 0xecdccc, blue = 0x84acd0, coral = 0xeca890;
  StoneRings(kit, {}, 3.3f,
             {blue, sand, sand, coral, sand, sand, blue, sand, sand, coral, sand, sand, blue});
  for (float yaw = 0; yaw < 360; yaw += 90) {
    const auto turned = kit.At({}, yaw);
    Quarter(kit);
  }
  Stall(kit, {-10.5, 0, 16.5}, 165, Stalls::MoonIce);
  for (const Vector3 table : {Vector3{-16.5, 0, -8}, {-13, 0, -10.5}, {16.5, 0, 8.5}}) {
    CafeTable(kit, table, 0x38a898);
    Parasol(kit, table, 0x38a898, Cream);
  }
  PostBox(kit, {7, 0, -20.6}, 0);
  // They part the square from the street.
  for (const float x : {-9.2f, -5.2f, 11.2f, 15.f, 18.8f})
    Planter(kit, {x, 0, -21.3f}, 2.2f, Terracotta);
  Decal(kit, {-1.6, 0, 15}, {.9, .9}, White, Signs::Manhole());
}

void Fountain(Kit& kit) {
  const auto here = kit.At(Center);
  kit.Post({}, 3.4f, .9f);
  kit.Lathe({}, {{3.4, 0}, {3.3, .32}, {3.42, .36}, {3.42, .46}, {2.95, .46}, {2.95, .2}}, Stone,
            36);
  kit.Lathe({},
            {{.8, .2},
             {.48, .5},
             {.36, .8},
             {.38, 1.1},
             {.9, 1.28},
             {1.3, 1.45},
             {1.4, 1.6},
             {1.28, 1.6}},
            Stone.Glowing(.2f), 20);
  kit.Lathe({}, {{.3, 1.5}, {.18, 1.9}, {.16, 2.3}, {.3, 2.5}, {0, 2.6}}, Stone.Glowing(.2f), 14);
  Crescent(kit, {0, 3.35, 0}, .88f, Gold.Glowing(1));
  PlumpStar(kit, {-.34, 3.52, 0}, .22f, Bulb);
  for (float yaw = 45; yaw < 360; yaw += 90) kit.Lamp(Toward(yaw, 2.4f).WithY(1), 0x80d8ff, 2, 4);
  Jets(kit);
  // Holds until the function ends, so anything added below would become water too; stone and lamps
  // have to come first. The surfaces lie under their rims, .32 under .46 and 1.57 under 1.6, and
  // reach slightly past the inner edge of the stone so that no gap shows.
  const auto water = kit.Of(Finish::Water);
  kit.Lathe({0, .32, 0}, {{3, 0}, {1.8, 0}, {.5, 0}}, {0x48c0e4, .55f}, 24);
  kit.Lathe({0, 1.57, 0}, {{1.3, 0}, {.2, 0}}, {0x48c0e4, .55f}, 20);
}

}  // namespace Zorvan::Studio::Plaza
