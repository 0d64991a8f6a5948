/*
 * Lays out the canal with its paving, quays, bridges, boats and lanterns; Canal is the entry and
 * calls the rest. The constants for the banks, the ends, the bridges and the water level tie the
 * parts together, so that railings open where bridges land and boats lie on the surface. Helpers
 * place themselves with kit.At and then work in their own coordinates until that object dies.
 * Random choices come from the kit's dice, so an added roll can shift what is drawn later.
 */
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Windows.h"
#include "studio/places/riverside/Riverside.h"

namespace Zorvan::Studio::Riverside {

using namespace Palette;

namespace {

// Bank is half the width of the water, measured from x = 0. Riverside.cpp writes positions along
// the canal as plain numbers, which do not follow a change here.
constexpr float Bank = 3.6f, Begin = 86, End = 132, WaterLevel = -.8f;
constexpr float Bridges[] = {98, 120}, BridgeWidth = 3;
constexpr Paint Granite = 0xdcd0cc;

// A wall down to the water, with its coping; it faces +z.
void Quay(Kit& kit, Vector3 left, Vector3 right) {
  // The frame sits at the middle of the wall with its left end at +x, hence the negative run. The
  // wall goes down to -1.3, half a metre below the water, so its foot stays hidden.
  const float length = Vector3::Distance(left, right);
  const auto along = kit.At((left + right) / 2, YawAlong(left, right));
  kit.Tiled({length / 2, -1.3, 0}, {-length, 0, 0}, {0, 1.3, 0}, 1.6f, 0xa8a4b8,
            Patterns::Flagstones());
  kit.Box({0, -.1, -.17}, {length, .14, .46}, Stone);
  // The strands hang at .08, just clear of the coping, which juts out to .06, and dip .1 into the
  // water.
  for (float x = 1.5f - length / 2; x < length / 2; x += kit.Roll(2.5f, 5)) {
    const auto cutOut = kit.Of(Finish::CutOut);
    kit.Panel({x, -.9, .08}, {kit.Roll(.7f, 1.2f), .95}, 0x68b058, Greenery::Strands());
  }
}

void Bridge(Kit& kit, float z) {
  const auto here = kit.At({0, 0, z});
  constexpr float Half = Bank + 1.2f, Edge = BridgeWidth / 2;
  // t runs from bank to bank: 0 gives x = -4.8 at the ground, .5 the crown at 1.05, 1 gives x =
  // 4.8. The ends lie 1.2 metres past the water's edge, on the paving.
  const auto arch = [](float t) { return Vector3{(2 * t - 1) * Half, Sin(t * 180) * 1.05f, 0}; };
  for (float i = 0; i < 6; ++i) {
    const auto solid = kit.Solid();
    // Neighbouring pieces meet without a gap: v = 1 of piece 2 and v = 0 of piece 3 are both t =
    // .5. The lift of .01 keeps the ends out of the plane of the paving.
    const auto deck = [&](float u, float v) {
      return arch((i + v) / 6) + Vector3{0, .01, Edge - u * BridgeWidth};
    };
    kit.Surface(2, 2, deck, 0xd8a070, Patterns::Planks());
  }
  // The arch is the same from either end, so half a turn gives the other side. Each pass also
  // covers the underside from its edge to the middle, and the two passes close it.
  for (const float yaw : {0, 180}) {
    const auto side = kit.At({}, yaw);
    const auto edge = [&](float t, float height) { return arch(t) + Vector3{0, height, Edge}; };
    kit.Surface(
        12, 1, [&](float u, float v) { return edge(1 - u, v * .45f - .38f); }, Red);
    kit.Surface(
        12, 1,
        [&](float u, float v) {
          return edge(1 - u, -.3f) - Vector3{0, 0, (1 - v) * Edge};
        },
        DarkWood);
    for (const float height : {.08f, .5f, .9f}) {
      kit.Sweep([&](float t) { return edge(t, height); }, height > .8f ? .06f : .04f, Red, 12, 5);
    }
    for (int post = 0; post <= 6; ++post) {
      // The 6.f matters: whole numbers would put posts 0 to 5 all at the start. Posts 1, 3 and 5
      // carry lanterns.
      const Vector3 foot = edge(post / 6.f, 0);
      kit.Lathe(foot, {{.085, -.1}, {.085, 1.05}}, Red, 6);
      kit.Lathe(foot, {{.1, 1.05}, {.05, 1.12}, {.1, 1.22}, {0, 1.38}}, Gold.Glowing(.4f), 6);
      if (post % 2) PaperLantern(kit, foot + Vector3{0, -.05, .2}, 0xffd088, .8f);
    }
    for (const float x : {-1.9f, 1.9f})
      kit.Rod({x, -1.2, Edge - .2f}, {x, .6, Edge - .2f}, .14f, Red, 6);
    // Runs the whole length of the bridge along its edge, 2.1 high, well above the rail.
    kit.Block({0, 0, Edge}, {Half * 2, 2.1, .16});
    kit.Lamp({0, 1.6, Edge + .8f}, Warm, 2.6f, 6);
  }
}

void Boat(Kit& kit, Vector3 at, float yaw) {
  const auto here = kit.At(at, yaw);
  // u goes round from rim to keel to rim, v from end to end. Amidships the half width is .81, the
  // rim at .3 and the keel at -.15, so a boat set at the water level sinks in by .15. The ends
  // narrow to .06 and rise by .35.
  const auto hull = [](float u, float v) {
    const float beam = .06f + .75f * std::pow(Sin(v * 180), .6f),
                sheer = (2 * v - 1) * (2 * v - 1) * .35f;
    return Vector3{Cos(u * 180) * beam, .3f + sheer - Sin(u * 180) * .45f, (v - .5f) * 5.4f};
  };
  kit.Surface(6, 10, hull, Wood);
  kit.Surface(
      1, 10,
      [&](float u, float v) {
        // With a single step in u just the two rims are used, which makes a flat deck between
        // them, .05 lower.
        return hull(1 - u, v) - Vector3{0, .05, 0};
      },
      0xe0b484, Patterns::Planks());
  kit.Box({0, .25, 0}, {1.15, .8, 2.2}, DarkWood);
  for (const float side : {90, 270}) {
    const auto turned = kit.At({}, side);
    // The cabin is 1.15 wide, so .59 sets the windows .015 outside its walls.
    kit.Tiled({1, .42, .59}, {-2, 0, 0}, {0, .55, 0}, .66f, Backlit, Windows::Lattice());
    for (const float x : {-1.25f, 1.25f}) PaperLantern(kit, {x, 1.05, .7}, 0xf85838, .5f);
  }
  TempleRoof(kit, {0, 1.05, 0}, {1.7, 2.9}, {.05, 1.7}, .4f, Slate);
  kit.Lamp({0, 1, 2}, Warm, 1.5f, 4);
}

void FloatingLanterns(Kit& kit) {
  for (int i = 0; i < 26; ++i) {
    // The last one lies at 87.5 + 25 * 1.7 = 130, still before the end at 132; more lanterns or
    // wider steps would pass it.
    const Vector3 at{kit.Roll(-3, 3), WaterLevel, Begin + 1.5f + i * 1.7f};
    const auto here = kit.At(at, kit.Roll(0, 90));
    kit.Box({}, {.34, .04, .34}, DarkWood);
    kit.Box({0, .04, 0}, {.24, .28, .24}, i % 3 ? Bulb : Paint(0xff98a8, 1));
    kit.Lamp({0, .6, 0}, Warm, 1.2f, 2.6f);
  }
}

void Promenade(Kit& kit, float side) {
  // Floor is given the corner with the smaller x first: the west gets -12 and the east 3.6, and
  // both are 8.4 wide.
  const float x = side * (Bank + .2f), inner = std::min(side * Bank, side * HalfWidth);
  Floor(kit, {inner, Begin}, {inner + HalfWidth - Bank, End}, 0, Granite, Patterns::Flagstones());
  float from = Begin - .2f;
  // Needs the bridges in rising order. The rail runs from 85.8 to 96.5, 99.5 to 118.5 and 121.5 to
  // 132.2, open where a bridge lands.
  for (const float bridge : Bridges) {
    Railing(kit, {x, 0, from}, {x, 0, bridge - BridgeWidth / 2}, DarkWood, .75f);
    from = bridge + BridgeWidth / 2;
  }
  Railing(kit, {x, 0, from}, {x, 0, End + .2f}, DarkWood, .75f);
  // None hangs before the gate in the east.
  for (const float z : {side > 0 ? 97.5f : 90.5f, 104.f, 114.5f, 127.f}) {
    // The shift of .6 staggers the banks: the tree for 104 stands at 104.6 in the east and at
    // 103.4 in the west.
    const Vector3 foot{side * (Bank + 1.4f), 0, z + side * .6f};
    GrassRound(kit, foot, .6f);
    z == 104 || z == 127 ? CherryTree(kit, foot, 1) : Willow(kit, foot, 1.05f);
  }
  for (const float z : {86.5f, 95.f, 101.f, 109.5f, 117.f, 123.f, 131.5f}) {
    LanternPost(kit, {side * (Bank + .75f), 0, z});
  }
  for (const float z : {93.3f, 107.2f, 111.8f}) Bench(kit, {side * (Bank + 1.1f), 0, z}, side * 90);
}

}  // namespace

void Canal(Kit& kit) {
  const auto seeded = kit.Seeded("canal");
  Floor(kit, {-HalfWidth, South}, {HalfWidth, Begin}, 0, Granite, Patterns::Flagstones());
  Floor(kit, {-HalfWidth, End}, {HalfWidth, North}, 0, Granite, Patterns::Flagstones());
  // The corners go round so that each pair is left and right as seen from the water, and all four
  // walls face inwards.
  const Vector3 corners[] = {{-Bank, 0, Begin}, {-Bank, 0, End}, {Bank, 0, End}, {Bank, 0, Begin}};
  for (int i = 0; i < 4; ++i) Quay(kit, corners[i], corners[(i + 1) % 4]);
  // Up to the corner posts of the promenades.
  const float end = Bank + .07f;
  for (const float z : {Begin - .2f, End + .2f}) Railing(kit, {-end, 0, z}, {end, 0, z}, Red, .6f);
  Promenade(kit, -1);
  Promenade(kit, 1);
  for (const float z : Bridges) Bridge(kit, z);
  for (const float z : {88, 100, 116, 130}) {
    Garland(kit, {-HalfWidth, 6.4, z}, {HalfWidth, 6.4, z + 1}, 1.1f, Hanging::Lanterns, 22);
  }
  Boat(kit, {1.9, WaterLevel, 92}, 6);
  Boat(kit, {-1.7, WaterLevel, 110}, 176);
  FloatingLanterns(kit);
  const auto water = kit.Of(Finish::Water);
  // Four strips of 11.5 metres. That step is exact in a float, so z comes to 132 precisely and no
  // fifth strip is laid.
  for (float z = Begin; z < End; z += (End - Begin) / 4) {
    kit.Quad({-Bank, WaterLevel, z}, {Bank * 2, 0, 0}, {0, 0, (End - Begin) / 4}, {0x38a8c8, .2f});
  }
}

}  // namespace Zorvan::Studio::Riverside
