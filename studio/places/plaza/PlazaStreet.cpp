/*
 * Builds the street south of the square: a sunken road with pavements and crossings, then poles,
 * wires, lamps, cars and rows of houses. Street seeds the Kit first and then calls the parts in
 * turn; Kerbside runs once for the west and once for the east, with the sign of x as its argument.
 * Positions are those of the whole place, except within the pole and the traffic light, which
 * start from their own foot.
 */
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Houses.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/plaza/Plaza.h"

namespace Zorvan::Studio::Plaza {

using namespace Palette;

namespace {

// End is half the street's length, and South the front of the southern houses. Middle is the
// road's centre line, halfway between the edges -21 and -15, which Road spells out as numbers;
// move them together.
constexpr float End = 42, Middle = -18, RoadLevel = -.12f, South = -24;

void Road(Kit& kit) {
  Floor(kit, {-End + 3, -21}, {End - 3, -15}, RoadLevel, 0x8486a0, Patterns::Asphalt());
  for (const float z : {South, -15.f})
    Floor(kit, {-End, z}, {End, z + 3}, 0, 0xe4cfc0, Patterns::Paving(), 1.75f);
  for (const float side : {-1, 1}) {
    const float x = side * (End - 1.5f);
    Floor(kit, {x - 1.5f, -21}, {x + 1.5f, -15}, 0, 0xe4cfc0, Patterns::Paving(), 1.75f);
    // Kerbs rise from the road to .015, a little above the pavement. The lengths fit at the
    // corners: this one is 6 - .24 = 5.76 long and sits between the long ones, which measure 84 -
    // 5.76 = 78.24 and cover the corners at 39.12.
    kit.Box({side * (End - 3), RoadLevel, Middle}, {.24, .135, 5.76}, 0xe8e4e4);
    kit.Box({0, RoadLevel, Middle + side * 3}, {End * 2 - 5.76f, .135, .24}, 0xe8e4e4);
    kit.Mat({0, .012, Middle + side * 3.6f}, {5, .5}, 0xffcc40, Patterns::Stripes());
    // The dashes of the centre line, mirrored by side. They leave out the stretches around 0 and
    // 22.5, where the crossings are.
    for (const float x : {6.f, 9.5f, 13.f, 16.5f, 28.f, 31.5f, 35.f}) {
      kit.Mat({side * x, RoadLevel + .012f, Middle}, {2, .14}, Gold);
    }
  }
  for (const float x : {-22.5f, 0.f, 22.5f}) {
    // Six stripes, from -20.25 to -15.75, evenly about the centre line at -18.
    for (float z = -20.25f; z < -15.5f; z += .9f) {
      kit.Mat({x, RoadLevel + .012f, z}, {x == 0 ? 5.f : 3.f, .48}, 0xf4f4f4);
    }
  }
}

void UtilityPole(Kit& kit, Vector3 foot) {
  const auto here = kit.At(foot);
  kit.Post({}, .16f, 5);
  kit.Lathe({}, {{.15, 0}, {.15, 1.5}}, 0xffcc40, 7);
  kit.Lathe({}, {{.14, 1.5}, {.09, 8.6}}, 0xb8b4c0, 7);
  kit.Box({0, 7.8, 0}, {.08, .08, 1.6}, Iron);
  kit.Drum({.35, 6.4, 0}, .25f, .75f, 0xd0d0dc, 7);
}

void TrafficLight(Kit& kit, Vector3 foot, float yaw) {
  const auto here = kit.At(foot, yaw);
  kit.Post({}, .1f, 4.7f);
  kit.Rod({}, {0, 4.9, 0}, .08f, 0xd8d8e0);
  kit.Rod({0, 4.7, 0}, {-2.6, 4.7, 0}, .05f, 0xd8d8e0);
  kit.Box({-2.2, 4.5, .1}, {1.2, .42, .2}, 0xd8d8e0, .1f);
  for (float i = 0; i < 3; ++i) {
    // The eggs sit at x = -1.84, -2.2 and -2.56, evenly about the middle of their box. The first
    // alone is lit.
    kit.Egg({-1.84f - i * .36f, 4.71, .2}, {.14, .14, .05}, i > 0 ? Iron : Paint(0x30f0c0, 1));
  }
  kit.Lamp({-2.2, 4, 0}, Warm, 2.2f, 9);
}

void Kerbside(Kit& kit, float side) {
  const Vector3 near{side * 20, 0, -21.5}, far{side * 35, 0, -21.5};
  UtilityPole(kit, near);
  UtilityPole(kit, far);
  for (const float z : {-.7f, 0.f, .7f}) {
    const Vector3 arm{0, 7.9, z};
    // The three wires sag by .49, .7 and .91, so they do not hang quite alike.
    Garland(kit, near + arm, far + arm, .7f + z * .3f, Hanging::Nothing);
  }
  Garland(kit, {side * 27, 6, South}, {side * 30, 6, -12}, .8f, Hanging::Flags, 22);
  Garland(kit, {side * 36, 6, South}, {side * 31, 6, -12}, .8f, Hanging::Flags, 22);
  for (const float x : {13.f, 32.f}) StreetLamp(kit, {side * x, 0, -14.4}, 90);
  Tree(kit, {side * 28.8f, 0, -21.6}, .85f);
  Tree(kit, {side * 15.6f, 0, -21.6}, .85f);
  Car(kit, {side * 10, RoadLevel, Middle - side * 1.8f}, side * 90, Candy(side > 0 ? 2 : 0));
  // The turn brings the arm out over the road: on the east side it starts at z = -14.5 and ends
  // 2.6 further south, at -17.1.
  TrafficLight(kit, {side * 4, 0, Middle + side * 3.5f}, side * -90);
}

void Houses(Kit& kit) {
  using namespace Shops;
  using enum HouseStyle;
  // As one walks from a row's first point to its second, the road is on the right; this holds for
  // all six rows. The southern ones leave x from -9 to 9 free for the tower.
  HouseRow(kit, "street south-east", {End, 0, South}, {9, 0, South},
           {{Bakery, Cottage, 2, 0xfae6b4},
            {Ramen, Old, 1},
            {Books, Flats, 4, 0xb0dcd4},
            {Hats, Townhouse, 2, 0xf8c8b4},
            {Coffee, Flats, 3, 0xf6eee4}});
  HouseRow(kit, "street south-west", {-9, 0, South}, {-End, 0, South},
           {{Records, Flats, 3, 0xb8ccf0},
            {Toys, Townhouse, 2, 0xd88c70},
            {Grocer, Offices, 3, 0xfae6b4},
            {Diner, Old, 1},
            {Florist, Flats, 3, 0xf8c4d0}});
  HouseRow(kit, "street north-west", {-End, 0, -12}, {-29, 0, -12},
           {{Arcade, Flats, 2, 0xd4c4f0}, {Sweets, Old, 1}});
  HouseRow(kit, "street north-east", {29, 0, -12}, {End, 0, -12},
           {{Clothes, Townhouse, 2, 0xb8ccf0}, {Diner, Flats, 2, 0xf8c8b4}});
  HouseRow(kit, "street west end", {-End, 0, -25}, {-End, 0, -11},
           {{Ramen, Cottage, 2, 0xb0dcd4}, {Books, Offices, 4, 0xf6eee4}});
  HouseRow(kit, "street east end", {End, 0, -11}, {End, 0, -25},
           {{Records, Offices, 4, 0xb8ccf0}, {Florist, Cottage, 2, 0xf8c4d0}});
}

}  // namespace

void Street(Kit& kit) {
  const auto seeded = kit.Seeded("street");
  Road(kit);
  Kerbside(kit, -1);
  Kerbside(kit, 1);
  Houses(kit);
}

}  // namespace Zorvan::Studio::Plaza
