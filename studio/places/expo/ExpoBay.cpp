// All that lies around the Expo: the bay, the city beyond it, and the beacon in the north.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Skyline.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

namespace {

// Beside the axis, or the flower would stand before it.
constexpr Vector3 BeaconFoot{-30, SeaLevel, 84};
constexpr float Shore = 150;

void Beacon(Kit& kit) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto here = kit.At(BeaconFoot);
  kit.Lathe({}, {{13, -1}, {12, 1}, {9, 1.6f}, {0, 1.8f}}, 0x9cd0a0, 24);
  // Wide at the foot with 4.8, narrowest near t = .86 with 2.28, then flaring slightly to 2.34 at
  // the top. The spirals use the same function, so they follow the body when its shape changes.
  const auto girth = [](float t) { return 4.2f - 3 * t + 3.4f * (t - .42f) * (t - .42f); };
  std::vector<Vector2> body;
  for (int i = 0; i <= 12; ++i) body.push_back({girth(i / 12.f), 1.6f + i * 3.1f});
  kit.Lathe({}, body, Shell.Glowing(.45f), 20);
  for (int strand = 0; strand < 3; ++strand) {
    constexpr Paint lights[] = {{0x48e0ff, 1}, {0xff80b8, 1}, {0xffd060, 1}};
    const auto spiral = [=](float t) {
      return Toward(t * 640 + strand * 120, girth(t) + .5f + Sin(t * 180) * 1.2f).WithY(2 + t * 37);
    };
    kit.Sweep(spiral, .24f, lights[strand], 70, 5);
  }
  const auto crown = kit.At({0, 39.5f, 0});
  for (float yaw = 0; yaw < 360; yaw += 45) {
    const auto turned = kit.At({}, yaw);
    const auto cloth = kit.Of(Finish::CutOut);
    const auto leaf = [](float u, float v) {
      // Without the clamp, v = 1 would give 185.4 degrees, a negative sine and NaN from std::pow.
      // The .08 leaves a narrow tip where the power reaches 0.
      const float half = 1.7f * std::pow(Sin(std::clamp(v * 1.03f, 0.f, 1.f) * 180), .7f) + .08f;
      return Vector3{(u - .5f) * 2 * half, v * 4.4f, .9f + 3 * Sin(v * 100)};
    };
    // Position is measured in the whole Expo, not in the leaf's frame. The crown begins at -1.5 +
    // 39.5 = 38, the number subtracted here, and a tip at 42.4 gets 4.4 / 6 = .73 of the second
    // colour. Raising or lowering the beacon means changing the 38.
    for (Point& point : kit.Surface(2, 6, leaf, {0xe8fcff, .85f}))
      point.Tint = Paint(0x90e4ff).Mixed(0xfff0f8, (point.Position.Y - 38) / 6).Tint;
  }
  kit.Ball({0, 3, 0}, 2, Paint(0xffeab0, 1), 16);
  for (int i = 0; i < 2; ++i) {
    const auto tilted = kit.At({0, 3, 0}, i * 70, 20 - i * 34);
    kit.Sweep([](float t) { return Toward(t * 360, 6.2f); }, .16f, Paint(0xffd880, 1), 40, 4);
  }
}

// Lanterns that swim in the bay.
std::vector<Vector3> Buoys() {
  std::vector<Vector3> places;
  // 137.5 is the golden angle, which spreads the lanterns round the bay without visible rows,
  // while i % 7 steps their distance from 46 to 85.
  for (int i = 0; i < 34; ++i)
    places.push_back(Toward(i * 137.5f, 46 + i % 7 * 6.5f).WithY(SeaLevel));
  return places;
}

void SwimmingLanterns(Kit& kit) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  int index = 0;
  for (const Vector3 at : Buoys()) {
    const auto here = kit.At(at, index * 40.f);
    constexpr Paint papers[] = {{0xffc070, 1}, {0xff88b0, 1}, {0x88dcff, 1}};
    kit.Lathe({}, {{.75f, -.1f}, {.85f, .12f}, {.5f, .14f}}, 0x50b488, 8);
    kit.Lathe({}, {{.3f, .1f}, {.48f, .4f}, {.42f, .8f}, {.2f, 1}}, papers[index++ % 3], 8);
  }
}

void Sails(Kit& kit, Vector3 at, float yaw, Paint paint) {
  const auto backdrop = kit.Shown(Reach::Backdrop);
  const auto here = kit.At(at, yaw);
  kit.Egg({0, .3f, 0}, {.9f, .7f, 3}, White, 10);
  kit.Rod({0, .6f, .2f}, {0, 7.4f, .2f}, .07f, White, 4);
  const auto cloth = kit.Of(Finish::CutOut);
  kit.Triangle({.1f, 1.3f, .1f}, {.1f, 1.3f, -2.9f}, {0, 7.2f, .1f}, paint.Glowing(.5f));
  kit.Triangle({-.1f, 1, 2.9f}, {-.1f, 1.2f, .5f}, {0, 6.2f, .4f}, White.Glowing(.5f));
  kit.Ball({0, 7.5f, .2f}, .22f, Bulb, 6);
}

void City(Kit& kit) {
  const auto seeded = kit.Seeded("shore");
  const auto backdrop = kit.Shown(Reach::Backdrop);
  // The bay is open to the north; the city lies around the rest of it.
  for (int i = 0; i < 74; ++i) {
    const bool isFar = i >= 40;
    // The near row of 40 and the far one of 34 both sweep from 62 towards 298 degrees, give or
    // take 2. The near tower i = 20 stands at 62 + .5 * 236 = 180, due south, and the 124 degrees
    // round north stay open.
    const float yaw = 62 + (isFar ? (i - 40) / 34.f : i / 40.f) * 236 + kit.Roll(-2, 2);
    const float width = kit.Roll(11, 19), height = kit.Roll(16, 40) * (isFar ? 1.9f : 1);
    FarTower(kit,
             Toward(yaw, isFar ? kit.Roll(215, 260) : kit.Roll(Shore + 14, Shore + 40)).WithY(-1),
             {width, height, width}, Candy(i).Mixed(0xeef0ff, .76f), yaw + kit.Roll(-20, 20));
  }
  const auto coast = [](float u, float v) {
    return Toward(52 + u * 256, Shore - 6 + v * 150).WithY(v * 2.4f - 1.6f);
  };
  kit.Surface(48, 2, coast, 0xa8d0a0);
  const auto quay = [](float u, float v) {
    return Toward(52 + u * 256, Shore - 6).WithY(v * 1.5f - 2);
  };
  kit.Surface(48, 1, quay, 0xc8c4d4);
  for (int i = 0; i < 60; ++i)
    kit.Ball(Toward(54 + i * 4.3f, Shore - 5).WithY(2.2f), .5f, i % 3 ? Bulb : Paint(0xff9cc0, 1),
             5);
}

}  // namespace

void Sea(Kit& kit) {
  const auto water = kit.Of(Finish::Water);
  constexpr Paint Blue{0x289cc8, .15f};
  constexpr float Tile = 12;
  for (float z = -66; z < 60; z += Tile)
    for (float x = -60; x < 60; x += Tile) {
      const auto coarse = kit.CutTo(3);
      kit.Quad({x, SeaLevel, z}, {Tile, 0, 0}, {0, 0, Tile}, Blue);
    }
  const auto backdrop = kit.Shown(Reach::Backdrop);
  // Water is still the finish here. The disc starts at 40, well inside the tiles, which reach 60
  // and more, so no gap opens between them. It lies .06 lower so that the two don't flicker where
  // they overlap.
  kit.Lathe({0, SeaLevel - .06f, 0}, {{460, 0}, {200, 0}, {90, 0}, {40, 0}}, Blue, 32);
}

void Bay(Kit& kit) {
  City(kit);
  Beacon(kit);
  SwimmingLanterns(kit);
  {
    const auto turned = kit.At({}, 118);
    BigWheel(kit, {0, 0, Shore + 6}, 34);
  }
  Peak(kit, {-150, -2, 330}, 130, 88);
  Mountain(kit, {60, -2, 350}, 120, 44, 0x68a8a0, 0x98c8b0);
  Mountain(kit, {190, -2, 310}, 130, 56, 0x68a0b0, 0xa0c8c8);
  int index = 0;
  // std::pair names the type in the first entry; the bare braces after it can't be deduced and
  // take theirs from it. That is why 40.f has to be a float.
  for (const auto& [at, yaw] : {std::pair{Vector3{-34, SeaLevel, 58}, 40.f},
                                {{38, SeaLevel, 66}, -60.f},
                                {{62, SeaLevel, 34}, 15.f},
                                {{-66, SeaLevel, 30}, 100.f},
                                {{-50, SeaLevel, -44}, 70.f},
                                {{52, SeaLevel, -40}, -30.f},
                                {{20, SeaLevel, 110}, 80.f}})
    Sails(kit, at, yaw, Candy(index++));
  Balloon(kit, {46, 34, 70}, Coral, Cream);
  Balloon(kit, {-52, 42, 84}, Aqua, White);
  Balloon(kit, {-26, 56, 140}, Sun, 0xff9a5c);
}

void BeaconBeams(Kit& kit) {
  const auto light = kit.Of(Finish::Light);
  for (const float yaw : {24.f, 144.f, 264.f}) {
    const auto beam = kit.At(BeaconFoot + Vector3{0, 42.5f, 0}, yaw, 4);
    const auto cone = [](float u, float v) {
      return Vector3{(u - .5f) * (1 + v * 16), 0, 2 + v * 90};
    };
    // Two sheets crossed at a right angle, so that a beam seen along the edge of one still shows
    // the other.
    for (const float roll : {0.f, 90.f}) {
      const auto rolled = kit.At({}, 0, 0, roll);
      int index = 0;
      for (Point& point : kit.Surface(4, 6, cone, 0x9cc8ff)) {
        // A surface of 4 by 6 has 5 by 7 points, stored row by row, so index % 5 is the column.
        // The strength is .3 in the middle of the first row and 0 along both sides and at the far
        // end: column 1, row 3 gives .3 * .5 * .354 = .053. With another grid, the 5, 2 and 6 must
        // change too.
        const int column = index % 5, row = index++ / 5;
        const float strength =
            .3f * (1 - std::abs(column - 2) / 2.f) * std::pow(1 - row / 6.f, 1.5f);
        point.Tint = Color(.6f * strength, .8f * strength, strength, 1);
      }
    }
  }
}

}  // namespace Zorvan::Studio::Expo
