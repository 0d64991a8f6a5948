// Who swims and floats in the Expo's halls and films.
#include "engine/math/Math.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/pictures/Windows.h"

namespace Zorvan::Studio::Expo {

using namespace Palette;

void Jellyfish(Kit& kit, Vector3 at, float size, Paint paint) {
  // The yaw takes a roll from the kit, so one jellyfish more or less shifts the rolls of what is
  // built after it.
  const auto here = kit.At(at, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  const auto cloth = kit.Of(Finish::CutOut);
  kit.Lathe({},
            {{.36f, .02f},
             {.5f, -.02f},
             {.53f, .08f},
             {.48f, .22f},
             {.36f, .35f},
             {.18f, .43f},
             {0, .45f}},
            paint, 16);
  // Seven trails 51.4 degrees apart nearly close the circle, at 359.8. i % 3 gives them lengths of
  // 1.1, 1.35 and 1.6 before scaling.
  for (int i = 0; i < 7; ++i) {
    const auto turned = kit.At({}, i * 51.4f);
    const auto trail = [&](float u, float v) {
      return Vector3{(u - .5f) * .1f, -v * (1.1f + i % 3 * .25f),
                     .3f + Sin(v * 500 + i * 90) * .06f};
    };
    const auto swaying = kit.Swaying(.5f);
    kit.Surface(1, 6, trail, paint.Lighter(.3f));
  }
  kit.Lamp({0, -.4f, 0}, paint, 1.3f, 4.5f);
}

void Fish(Kit& kit, Vector3 at, float yaw, Paint paint) {
  const auto here = kit.At(at, yaw);
  kit.Egg({}, {.085f, .15f, .29f}, paint, 10);
  kit.Egg({0, 0, .07f}, {.09f, .155f, .035f}, paint.Lighter(.6f), 10);
  {
    const auto near = kit.Shown(Reach::Near);
    for (const float side : {-1, 1})
      kit.Egg({side * .058f, .03f, .2f}, {.012f, .026f, .026f}, Ink, 5);
  }
  const auto cloth = kit.Of(Finish::CutOut);
  for (const float side : {-1, 1})
    kit.Triangle({0, 0, -.22f}, {0, side * .2f, -.5f}, {0, side * .03f, -.42f},
                 paint.Lighter(.25f));
  kit.Triangle({0, .11f, .1f}, {0, .12f, -.16f}, {0, .24f, -.12f}, paint.Lighter(.25f));
}

void Whale(Kit& kit, Paint back, Paint belly) {
  // One skin, whose colour changes along the flank.
  constexpr int Around = 28, Along = 20;
  // u runs round the body from the belly over the back, v from the tail at z = -6.6 to the head at
  // 6.6. `out` is 0 at both ends and closes the skin; `head` makes the front fuller than the rear.
  const auto skin = [](float u, float v) {
    const float turn = 180 - u * 360, out = Sin(v * 180), head = Math::SmoothStep(0, 1, v);
    return Vector3{Sin(turn) * out * (1.7f + .8f * head), Cos(turn) * out * (1.5f + .6f * head),
                   -Cos(v * 180) * 6.6f};
  };
  int index = 0;
  for (Point& point : kit.Surface(Around, Along, skin, back)) {
    // Recovers the angle and v from the order of the points: 29 to a ring, as the seam is stored
    // twice, and 21 rings. The angle has the opposite sign to the one in skin, which makes no
    // difference to its cosine.
    const float turn = index % (Around + 1) * 360.f / Around - 180,
                v = 1.f * (index / (Around + 1)) / Along;
    // The edges run downwards, so a low cosine gives belly. At the head it starts below -.15; at
    // the tail, where .5 is added, not until -.65. The light underside therefore narrows towards
    // the tail.
    const Paint paint = back.Mixed(belly, Math::SmoothStep(-.15f, -.5f, Cos(turn) + .5f * (1 - v)));
    point.Tint = paint.Tint;
    point.Glow = paint.Glow;
    ++index;
  }
  // i * i lifts the outer lines, from -2.1 in the middle to -1.56 at the sides, to follow the
  // round throat.
  for (int i = -3; i <= 3; ++i)
    kit.Sweep(
        [=](float t) {
          return Vector3{i * .42f, -2.1f + i * i * .06f + t * t * .5f, 1 + t * 4.4f};
        },
        .05f, back.Lighter(.3f), 8, 4);
  for (const float side : {-1, 1}) {
    kit.Egg({side * 1.98f, .02f, 3.6f}, {.16f, .22f, .26f}, Ink, 10);
    kit.Egg({side * 2.1f, .1f, 3.68f}, {.05f, .07f, .07f}, White.Glowing(.9f), 6);
    const auto fin = kit.At({side * 2.2f, -.9f, 1.6f}, 0, 0, side * 34);
    kit.Egg({side * 1.5f, 0, -.6f}, {1.9f, .18f, .8f}, back, 14);
  }
  const auto tail = kit.At({0, .3f, -6.2f}, 0, -14);
  kit.Egg({0, 0, -.4f}, {.8f, .6f, 2}, back, 14);
  for (const float side : {-1, 1}) {
    const auto fluke = kit.At({side * 1.1f, .1f, -2.1f}, side * -28);
    kit.Egg({}, {1.7f, .16f, .7f}, back, 12);
  }
}

void FloatingIsland(Kit& kit, Vector3 at, float size, int kind) {
  // `kind` varies the island: it turns it by 70 degrees a step, odd ones get a second tree, and
  // multiples of 3 an aqua roof. Kind 3 thus stands at 210 degrees and has both.
  const auto here = kit.At(at, kind * 70.f);
  const auto scaled = kit.Scaled(size);
  kit.Lathe({}, {{0, -3.4f}, {.6f, -2.8f}, {1.8f, -1.5f}, {3.3f, -.5f}, {3.6f, 0}}, 0xb89078, 14);
  kit.Lathe({}, {{3.6f, -.05f}, {3.5f, .16f}, {0, .24f}}, 0x98d070, 18);
  CherryTree(kit, {-1.7f, .2f, .5f}, .7f);
  if (kind % 2) Tree(kit, {1.9f, .2f, -1.2f}, .7f);
  const auto house = kit.At({.9f, .2f, .9f}, 20);
  kit.Box({}, {1.7f, 1.3f, 1.4f}, Cream);
  kit.Panel({-.35f, 0, .72f}, {.45f, .9f}, DarkWood);
  kit.Panel({.35f, .4f, .72f}, {.5f, .5f}, Backlit, Windows::Pane(3));
  GabledRoof(kit, {0, 1.3f, 0}, {1.9f, 1.6f}, .9f, kind % 3 ? Coral : Aqua, Cream);
  Garland(kit, {-1.7f, 2.6f, .5f}, {.9f, 2.1f, .9f}, .3f, Hanging::Flags, 8);
}

}  // namespace Zorvan::Studio::Expo
