// The way in: a pier, the gate, and an avenue of banners. Beside it an inventor has his workshop.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Stalls.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

// Measured in the avenue's own frame, where the square's edge is z = 0 and the pier runs back to z
// = -30. GateAt is therefore negative: 13.5 from the square, 16.5 from the far end.
constexpr float Half = 8, Length = 30, GateAt = -13.5f;

void Gate(Kit& kit) {
  // Turned by 180, so that the gate's +z looks down the pier at those who arrive. The scope needs
  // a name because the frame lasts as long as the variable; a nameless one would end with the
  // statement.
  const auto here = kit.At({0, 0, GateAt}, 180);
  constexpr Paint bands[] = {Coral, Sun, Leaf, Aqua, Orchid};
  for (int i = 0; i < 5; ++i) {
    const float radius = 5.2f + i * .42f;
    const auto bow = [=](float t) {
      return Vector3{Cos(t * 180) * radius, Sin(t * 180) * (radius + 1.3f), 0};
    };
    kit.Sweep(bow, .2f, bands[i].Lighter(.1f).Glowing(.62f), 30, 7);
  }
  // The pillar covers x from 4.8 to 7.2, enough for the feet of the bows, whose radii run from 5.2
  // to 6.88. Hedge and fence carry on to x = 8, the edge of the deck, so the way through lies
  // between the pillars.
  for (const float side : {-1, 1}) {
    kit.Block({side * 6, 0, 0}, {2.4f, 3, .8f});
    kit.Box({side * 6, 0, 0}, {2.5f, .5f, 1}, Shell, .1f);
    kit.Lamp({side * 4.4f, 2.4f, 1}, 0xffe0c0, 3, 8);
    kit.Lamp({side * 4.4f, 2.4f, -1}, 0xffe0c0, 3, 8);
    FlowerPot(kit, {side * 4.4f, 0, .5f}, 1.6f);
    FlowerPot(kit, {side * 4.4f, 0, -.5f}, 1.6f);
    // The rest of the width is closed by a hedge.
    Hedge(kit, {side * 7.3f, 0, 0}, {side * 7.9f, 0, 0}, 1.5f);
    Fence(kit, {{side * 7, 0, 0}, {side * 8, 0, 0}});
  }
  for (const float yaw : {0, 180}) {
    const auto face = kit.At({}, yaw);
    kit.Panel({0, 4.5f, .24f}, {1.7f, 1.7f}, Backlit, Emblem());
    Signboard(kit, {0, 2.95f, .12f}, 6, Shell,
              Signs::Board("みなも万博", "MINAMO EXPO", 0x2c6cd0, White));
  }
  kit.Drum({0, 4.4f, -.2f}, 0, 0, Shell);
  kit.Rod({4.9f, 4.2f, 0}, {3.1f, 4.2f, 0}, .05f, Shell, 4);
  kit.Rod({-4.9f, 4.2f, 0}, {-3.1f, 4.2f, 0}, .05f, Shell, 4);
}

void WaterBus(Kit& kit, Vector3 at, float yaw) {
  const auto here = kit.At(at, yaw);
  // u runs from rim to rim under the keel, v from the pointed end at z = -5.5 to the blunt one at
  // 5.5. The beam is .1 at v = 0, widest near v = .68 with 1.7, and about 1.1 at v = 1. The angle
  // stays between 0 and 150 degrees, so std::pow gets no negative base. Amidships the keel lies at
  // .75 - .95 = -.2, just under water when the boat stands at SeaLevel.
  const auto hull = [](float u, float v) {
    const float beam =
        .1f +
        1.6f * std::pow(Sin(std::min(v * 1.12f, 1.f) * 90 + (v > .5f ? (v - .5f) * 120 : 0)), .7f);
    const float sheer = (2 * v - 1) * (2 * v - 1) * .5f;
    return Vector3{Cos(u * 180) * beam, .75f + sheer - Sin(u * 180) * .95f, (v - .5f) * 11};
  };
  kit.Surface(8, 12, hull, White);
  // One step across joins the two rims into a flat deck, .1 below them. Taking 1 - u crosses the
  // other way, so this face looks up while the hull's looks out.
  kit.Surface(
      1, 12,
      [&](float u, float v) {
        return hull(1 - u, v) - Vector3{0, .1f, 0};
      },
      0xe8b884, Patterns::Planks());
  kit.Box({0, .75f, -.4f}, {2.3f, 1.2f, 5.6f}, Aqua, .3f);
  for (const float side : {90, 270}) {
    const auto turned = kit.At({0, 0, -.4f}, side);
    for (float x = -2.1f; x < 2.5f; x += 1.05f)
      kit.Panel({x, 1.05f, 1.17f}, {.8f, .6f}, {0xfff0c0, .9f});
  }
  kit.Box({0, 1.95f, -.4f}, {2.7f, .16f, 6.2f}, White, .07f);
  Garland(kit, {0, 3.8f, 4.6f}, {0, 3.9f, -4.6f}, .3f, Hanging::Flags, 16);
  for (const float z : {4.6f, -4.6f}) kit.Rod({0, .9f, z}, {0, 3.9f, z}, .04f, White, 5);
  kit.Lamp({0, 1.2f, 3}, Warm, 1.8f, 5);
}

void Gear(Kit& kit, Vector3 at, float radius, Paint paint) {
  // The tilt of 90 degrees lays the lathe's axis level, so the gear stands upright with its +y
  // side outwards. The profile has no bottom: the back stays open and belongs against a wall.
  const auto here = kit.At(at, 0, 90);
  kit.Lathe({},
            {{radius * .82f, -.12f},
             {radius * .82f, .12f},
             {radius * .62f, .12f},
             {radius * .62f, .04f},
             {0, .04f}},
            paint, 24);
  // Twelve teeth, 30 degrees apart. They reach from .75 to 1.01 of the radius and so are rooted in
  // the rim at .82. At .22 thick against its .24, they don't share a face with it.
  for (float turn = 0; turn < 360; turn += 30) {
    const auto tooth = kit.At(Toward(turn, radius * .88f), turn);
    kit.Box({0, -.11f, 0}, {radius * .24f, .22f, radius * .26f}, paint);
  }
  kit.Drum({0, .04f, 0}, radius * .16f, .14f, paint.Darker(.3f), 8);
}

}  // namespace

void Avenue(Kit& kit) {
  const auto seeded = kit.Seeded("avenue");
  const auto here = Beside(kit, ToAvenue);
  Deck(kit, Half, Length, Sand, Patterns::Paving());
  // Lies .014 above the deck, or the two would flicker in the same plane.
  kit.Tiled({-1.6f, .014f, -Length + 1}, {3.2f, 0, 0}, {0, 0, Length - 1}, 1.6f, 0xf4b8a0,
            Patterns::Flagstones());
  for (const float x : {-1.6f, 1.95f})
    kit.Tiled({x, .014f, -Length + 1}, {0, 0, Length - 1}, {-.35f, 0, 0}, 1.6f, 0x6cb8dc,
              Patterns::Setts());
  for (const float side : {-1, 1}) {
    // The square's side reaches 9.1 to either hand, the deck 8; rail and wall close the 1.1 left
    // over. Embankment takes the end with the smaller x first, hence the choice by side.
    SeaRail(kit, {side * Half, 0, -.1f}, {side * HalfSide, 0, -.1f});
    Embankment(kit, {side > 0 ? Half : -HalfSide, 0, 0}, {side > 0 ? HalfSide : -Half, 0, 0});
    int colour = side > 0 ? 0 : 2;
    for (float z = -2.2f; z > -Length + 3; z -= 4.3f) {
      // A pole too near the gate is left out before colour++ runs, so the skipped place uses up no
      // colour.
      if (std::abs(z - GateAt) < 1.6f) continue;
      BannerPole(kit, {side * 5.1f, 0, z}, side > 0 ? 180 : 0, colour++);
      if (z > GateAt) {
        const auto bed = kit.At({side * 6.6f, 0, z - 2.1f});
        FlowerBed(kit, {}, .85f);
      }
    }
    for (const float z : {-4.4f, -8.7f, -17.4f, -21.6f}) DropLamp(kit, {side * 3.3f, 0, z}, Warm);
    for (const float z : {-19.4f, -23.6f}) Bench(kit, {side * 6.9f, 0, z}, side > 0 ? 270 : 90);
  }
  SeaRails(kit, Half, Length);
  Gate(kit);
  for (const float side : {-1, 1})
    Shizuku(kit, {side * 3.5f, 0, GateAt + 1.6f * -1.2f}, 180 + side * -24, 1.25f);
  for (const float z : {-3.f, -7.3f, -11.f})
    Garland(kit, {5.1f, 5.2f, z}, {-5.1f, 5.2f, z}, .9f, Hanging::Flags, 20);
  for (const float z : {-17.f, -21.f})
    Garland(kit, {5.1f, 5.2f, z}, {-5.1f, 5.2f, z}, .9f, Hanging::Lanterns, 11);
  Stall(kit, {6.3f, 0, -25.6f}, 290, Stalls::Information);
  // For the tour: where one begins, and where the professor and the first stamp wait.
  kit.Mark("tutorialStart", {0, 0, -21.5f});
  // Marks are set in the avenue's frame, which lies 22 south of the centre: this one comes out at
  // z = -9.4 - 22 = -31.4 in the whole Expo.
  kit.Mark("tutorialDoctor", {-2.6f, 0, -9.4f}, 180);
  kit.Mark("tutorialStamp", {3, 0, -9.8f}, 200);
  WaterBus(kit, {-10.6f, SeaLevel, -22}, 0);
  WaterBus(kit, {11, SeaLevel, -12}, 178);
  CapsuleMachines(kit, {-6.9f, 0, -27.4f});
}

void Workshop(Kit& kit) {
  const auto seeded = kit.Seeded("workshop");
  const auto here = Beside(kit, ToWorkshop);
  constexpr Paint Brass = 0xe8b050, Teal = 0x3ca8a0, Plum = 0x8c5cb8;
  Deck(kit, HalfSide - .05f, 14, 0xe8d0a8, Patterns::Planks());
  SeaRails(kit, HalfSide, 14);
  {
    // A house like a kettle: round, with a lid, and steaming.
    const auto house = kit.At({1.2f, 0, -8});
    kit.Post({}, 4.1f, 5);
    kit.Lathe({}, {{3.7f, 0}, {4.1f, 1.2f}, {4, 3}, {3.3f, 4.4f}}, 0xffecc8, 28);
    kit.Lathe({}, {{4.15f, 1}, {4.2f, 1.15f}, {4.15f, 1.3f}}, Brass, 28);
    kit.Lathe({0, 4.2f, 0}, {{4, 0}, {3.7f, .5f}, {2, 1.8f}, {.5f, 2.3f}, {.5f, 2.8f}, {0, 3}},
              Teal, 28);
    kit.Lathe({0, 4.2f, 0}, {{4.05f, 0}, {4.1f, .08f}, {3.95f, .16f}}, Paint(0xffd070, 1), 28);
    for (const float yaw : {-52, 52, 100, -100}) {
      // The order matters: the first frame turns about the middle of the house, the second then
      // steps 4.02 out to the wall. The other way round, the window would turn on the spot.
      const auto turned = kit.At({}, yaw);
      const auto out = kit.At({0, 2.4f, 4.02f});
      kit.Egg({}, {.72f, .72f, .12f}, Brass, 16);
      kit.Egg({0, 0, .07f}, {.56f, .56f, .1f}, {0xffe8a8, .9f}, 16);
      kit.Rod({-.46f, 0, .155f}, {.46f, 0, .155f}, .035f, Brass, 4);
      kit.Rod({0, -.46f, .155f}, {0, .46f, .155f}, .035f, Brass, 4);
    }
    {
      const auto door = kit.At({0, 0, 3.86f});
      kit.Block({0, 0, .2f}, {2.1f, 2.9f, .55f});
      kit.Box({0, 0, .12f}, {2.1f, 2.9f, .5f}, Brass, .2f);
      kit.Box({0, 0, .2f}, {1.7f, 2.7f, .5f}, Plum, .2f);
      kit.Egg({0, 1.9f, .46f}, {.46f, .46f, .08f}, {0xffe8a8, .9f}, 16);
      kit.Ball({.55f, 1.1f, .5f}, .09f, Brass, 8);
    }
    Signboard(kit, {0, 3.15f, 4.25f}, 4.6f, Brass,
              Signs::Board("ゼンマイ博士の工房", "PROF. ZENMAI'S WORKSHOP", Plum, 0xfff0c0));
    // They turn flat against the round wall.
    const auto gear = [&](float yaw, float height, float radius, Paint paint) {
      const auto turned = kit.At({}, yaw);
      Gear(kit, {0, height, 4.35f}, radius, paint);
    };
    // This gear and the next one mesh: 22 degrees apart at a distance of 4.35 makes 1.66 sideways,
    // which with 1.15 in height puts about 2.02 between the centres, against radii of 1.2 + .8 =
    // 2. Change one and the other has to follow.
    gear(-48, 4.6f, 1.2f, Brass);
    gear(-70, 3.45f, .8f, Coral);
    gear(52, 4.4f, .9f, Aqua);
    {
      // The telescope through the roof.
      const auto scope = kit.At({1.6f, 5.6f, -.4f}, 30, 52);
      kit.Lathe({}, {{.5f, 0}, {.5f, 2}, {.66f, 2.1f}, {.66f, 2.9f}, {0, 2.85f}}, Brass, 14);
    }
    {
      // The spout, between two windows.
      const auto turned = kit.At({}, -14);
      const auto spout = [](float t) { return Vector3{3.6f + t * 2, 1.6f + t * t * 3, 0}; };
      kit.Sweep(
          spout, [](float t) { return .62f - t * .3f; }, Brass, 8, 10);
      kit.Block({4.4f, 1.1f, 0}, {1.2f, 2, 1.2f});
      // Taken from the curve itself, here (5.6, 4.6), so the mark stays at the tip when the spout
      // changes.
      kit.Mark("steam", spout(1));
    }
    kit.Lamp({0, 3.4f, 5.6f}, Warm, 3.6f, 9);
  }
  // What he is working on: a bird of brass, a rocket, and boxes full of springs.
  {
    const auto rocket = kit.At({-5.6f, 0, -6.6f}, 20, 0, -6);
    kit.Post({}, .9f, 3);
    kit.Lathe({0, .6f, 0}, {{.45f, 0}, {.8f, 1}, {.72f, 2.4f}, {.3f, 3.5f}, {0, 3.9f}}, Shell, 16);
    kit.Lathe({0, .6f, 0}, {{.74f, 2.2f}, {.72f, 2.5f}}, Coral, 16);
    kit.Egg({0, 2.5f, .7f}, {.32f, .32f, .12f}, {0x88e4ff, .9f}, 12);
    for (float yaw = 0; yaw < 360; yaw += 120) {
      const auto fin = kit.At({}, yaw);
      kit.Extrude({}, {{.4f, 1.8f}, {1.3f, .6f}, {1.25f, 0}, {.5f, .7f}}, .1f, Coral);
    }
  }
  Crates(kit, {-6.2f, 0, -2.4f});
  for (const float side : {-1, 1}) DropLamp(kit, {side * 6.8f, 0, -1}, Warm);
  CafeTable(kit, {5.9f, 0, -4}, Plum);
  Balloon(kit, {-7, 15, -15}, Plum, Sun);
  kit.Mark("doctor", {-1.9f, 0, -.4f}, 10);
}

}  // namespace Zorvan::Studio::Expo
