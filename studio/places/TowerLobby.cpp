// A floor of the broadcast tower: the way out in the south, three studios along each side, a lounge
// between them, and the front desk under a mural of the city.
#include "studio/places/Palette.h"
#include "studio/places/Place.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Interiors.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Greenery.h"
#include "studio/places/pictures/Panorama.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

// Builds one indoor floor, centred on the origin, from a hall of this width, height and depth.
// Build lays the floor and hall, then fills the sides, the ceiling, the middle and the two ends.
// The helpers along the walls first set a frame at the wall with its z axis pointing into the
// room, so the small z values in them are distances from that wall. The frames last until their
// block ends, which keeps one helper from shifting the next.
constexpr Vector3 Size{14, 5.6, 24};

// Odd numbers lie to the west, from south to north.
void Studios(Kit& kit) {
  for (int i = 0; i < 6; ++i) {
    const float side = i % 2 ? 1 : -1;
    // i / 2 is a whole-number division, so pairs share a z of -4, 2 or 8. The turn mirrors the
    // local x axis between the sides; multiplying by side puts the signboards north of their doors
    // and the pictures south on both.
    const auto wall = kit.At({side * Size.X / 2, 0, i / 2 * 6.f - 4}, side * -90);
    Doorway(kit, Candy(i));
    kit.Mat({0, .015, 1.1}, {2.4, 1.8}, Candy(i).Lighter(.3f), Patterns::Stripes());
    kit.Mark("signboard", {side * 2.2f, 0, .7});
    FramedPicture(kit, {side * -3, 1.8, 0}, {1.8, 1.2}, Gold, Signs::Poster(i % Signs::Posters));
    PottedPalm(kit, {side * -3, 0, .6});
  }
}

void Skylights(Kit& kit) {
  for (const float z : {-6, 0, 6}) {
    const auto here = kit.At({0, Size.Y, z});
    {
      // Turned over so that the chart faces down, and .02 below the ceiling so that the two don't
      // coincide. The braces end the flip before the ring and lamps are made.
      const auto overhead = kit.At({0, -.02, 0}, 0, 180);
      Decal(kit, {}, {4.3, 4.3}, White.Glowing(.92f), Signs::StarChart());
    }
    kit.Sweep([](float t) { return Toward(t * 360, 2.15f).WithY(-.08f); }, .12f, Gold, 28, 6);
    kit.Lamp({0, -1.2, 0}, 0xf0f0ff, 1.7f, 9.5f);
    for (int i = 0; i < 7; ++i) {
      const float drop = kit.Roll(.9f, 1.9f);
      // The frame sits at the ornament, so the rod climbs back by drop to reach the ceiling. Seven
      // steps of 51.4 degrees close the circle on the ring's own radius, 2.15.
      const auto hung = kit.At(Toward(i * 51.4f, 2.15f).WithY(-drop), kit.Roll(-30, 30));
      kit.Rod({}, {0, drop, 0}, .006f, Gold, 3);
      i % 2 ? kit.Ball({}, .17f, Candy(i).Glowing(.4f), 12)
            : PlumpStar(kit, {}, .22f, Gold.Glowing(1));
    }
    for (const float x : {-4.6f, 4.6f}) PendantLamp(kit, {x, 0, -1}, 1.5f, Violet);
  }
}

void Lounge(Kit& kit) {
  const auto here = kit.At({0, 0, 2});
  Rug(kit, {}, 3.3f, 0xb0a4f0, Violet);
  for (const float side : {-1, 1}) {
    Sofa(kit, {side * 2.3f, 0, 0}, side * -90, 2.4f, side > 0 ? 0xf890a8 : 0x60c8c0);
    FlowerPot(kit, {side * 2.3f, 0, 1.7}, .9f);
  }
  const auto solid = kit.Solid();
  kit.Lathe({}, {{.3, 0}, {.12, .1}, {.12, .4}, {.75, .42}, {.75, .48}, {0, .48}}, Cream, 20);
  FlowerPot(kit, {0, .48, 0}, .35f);
}

void FrontDesk(Kit& kit) {
  const auto wall = kit.At({0, 0, Size.Z / 2}, 180);
  FramedPicture(kit, {0, 1.25, .1}, {7.6, 3.8}, Gold, Panorama());
  kit.Lamp({0, 2.6, 2}, 0xf0c0ff, 1.6f, 6);
  {
    const auto solid = kit.Solid();
    kit.Box({0, 0, 1.5}, {5, .82, .8}, Violet, .1f);
  }
  kit.Box({0, .82, 1.5}, {5.3, .08, 1}, Cream, .03f);
  // The desk is .8 deep around z = 1.5, so its front is at 1.9 and the sign sits .01 before it.
  kit.Panel({0, .14, 1.91}, {2.3, .575}, Backlit,
            Signs::Board("みなも放送", "MINAMO BROADCAST", 0x5848c8, White));
  for (const float side : {-1, 1}) {
    FlowerPot(kit, {side * 2.1f, .9, 1.5}, .45f);
    CherryTree(kit, {side * 5.3f, .3, 1.4}, .62f);
    FlowerBed(kit, {side * 5.3f, 0, 1.4}, 1.1f);
  }
}

void WayOut(Kit& kit) {
  const auto wall = kit.At({0, 0, -Size.Z / 2});
  Doorway(kit, Violet);
  VendingMachine(kit, {3, 0, .5}, Red);
  VendingMachine(kit, {4.1, 0, .5}, 0x3c8ce8);
  Bench(kit, {-3.8, 0, .5}, 0);
  FramedPicture(kit, {-3.8, 1.6, 0}, {3.6, 1.8}, Gold, Panorama());
}

void Build(Kit& kit) {
  // The corners are half of Size written out, so they must follow when Size changes.
  Floor(kit, {-7, -12}, {7, 12}, 0, 0xf4e8e0, Patterns::Chequers());
  Hall(kit, Size, {.Wall = 0xfaf0f0, .Dado = 0x9c90e0, .Ceiling = 0xe0d8f8, .Cove = 0xffe0b0});
  Studios(kit);
  Skylights(kit);
  Lounge(kit);
  FrontDesk(kit);
  WayOut(kit);
}

const Commission lobby("places/lobby", [](Work& work) {
  MakePlace(
      work,
      {.Bundle = "Tower",
       .Name = "lobby",
       .Build = Build,
       .Day = "Environment mood=room sky=none sunLight=0,0,0 ambientIntensity=1.2 shadowReach=0\n",
       .BakeReach = 1.8f,
       .FarDistance = 0});
});

}  // namespace
}  // namespace Zorvan::Studio
