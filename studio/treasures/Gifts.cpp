/*
 * Models the things that can be given as presents, each as a recipe that builds its shapes in a
 * Kit. Solid parts come from simple bodies, while wrapping paper and sweets are surfaces computed
 * from two parameters, u around and v along. The photo also needs a flat picture, which Snapshot
 * paints with a Brush.
 */
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Trinkets;

// The bouquet uses all six in turn, the wreath only the first three.
constexpr Paint Blooms[] = {Pink, Milk, Orange, 0xb8a0ff, Sun, 0xff9cb8};

const Treasure bouquet(
    "gift/bouquet",
    [](Kit& kit) {
      const auto tilted = kit.At({}, 0, 0, -14);
      kit.Egg({0, .5, 0}, {.36, .2, .3}, Leaf, 16);
      // An ellipse around height .66. The upper flowers are set back, to a depth of about .22
      // against .42 for the lower ones, so that the lower ones overlap them.
      for (int i = 0; i < 6; ++i) {
        Flower(kit, {.3f * Cos(i * 60), .66f + .25f * Sin(i * 60), .32f - Sin(i * 60) * .12f}, .17f,
               Blooms[i]);
      }
      Flower(kit, {0, .66, .46}, .17f, Rouge.Lighter(.15f));
      // A cone that widens from .06 to about .38. Its ten folds grow with v, so the foot stays
      // smooth and the rim is wavy; 80 steps give each fold eight.
      const auto paper = [](float u, float v) {
        const float turn = -360 * u, out = .06f + v * (.32f + .02f * Cos(turn * 10));
        return Vector3{out * Sin(turn), v * (.74f + .03f * Cos(turn * 10)) - .24f, out * Cos(turn)};
      };
      kit.Surface(80, 4, paper, 0xb8a4ff);
      Bow(kit, {0, .08, .26}, .24f, Rouge);
    },
    {-.04f, .12f, 1});

const Treasure candy("gift/candy", [](Kit& kit) {
  const auto tilted = kit.At({}, 0, 0, 24);
  for (const float side : {-1, 1}) {
    // Mirroring x would turn the surface inside out; `side` in the turn makes up for it.
    const auto fan = [side](float u, float v) {
      const float turn = 360 * u * side, out = .05f + v * (.2f + .035f * Cos(turn * 9));
      return Vector3{side * (.27f + v * .24f), out * Cos(turn), out * Sin(turn)};
    };
    // Running u backwards makes the same fan face the other way, so that its inside has its own
    // colour.
    for (const float inside : {0, 1}) {
      kit.Surface(
          72, 3, [&](float u, float v) { return fan(inside ? 1 - u : u, v); },
          inside ? Pink : Pink.Lighter(.45f));
    }
  }
  // Twelve stripes of 30 degrees close the ball, and as their number is even, the two colours
  // alternate all round. From pole to pole each stripe twists by 110 degrees.
  for (int stripe = 0; stripe < 12; ++stripe) {
    const auto twisted = [&](float u, float v) {
      const float turn = (stripe + u) * 30 + v * 110, up = v * 180;
      return Vector3{-.3f * Cos(up), .3f * Sin(up) * Cos(turn), .3f * Sin(up) * Sin(turn)};
    };
    kit.Surface(3, 20, twisted, stripe % 2 ? Milk : Rouge.Lighter(.1f));
  }
});

const Treasure flowers("gift/flowers", [](Kit& kit) {
  for (const float side : {-1, 1})
    kit.Rod({side * .3f, -.72, .1}, {side * .1f, .2, 0}, .03f, 0xb9794a, 8);
  kit.Rod({0, -.7, -.3}, {0, .2, -.05}, .03f, 0x8a5a40, 8);
  Puff(kit, {0, .1, 0}, Round, {.42, .42, .06}, Leaf);
  // Every second flower is .03 further forward, because neighbours are only about .2 apart and
  // overlap. Three colours go into twelve evenly, so the ring closes without a break in their
  // order.
  for (int i = 0; i < 12; ++i) {
    Flower(kit, {.38f * Cos(i * 30), .1f + .38f * Sin(i * 30), .07f + i % 2 * .03f}, .125f,
           Blooms[i % 3]);
  }
  Puff(kit, {0, .1, .05}, Round, {.25, .25, .04}, Milk);
  Puff(kit, {0, .1, .09}, Heart, {.14, .14, .05}, Rouge);
  Bow(kit, {0, -.36, .16}, .2f, Rouge);
});

// Paints on a square of 200 units, matching the 2 by 2 of the photo's picture. The sky starts
// outside it to leave no bare edge.
void Snapshot(Brush& brush) {
  brush.Ground(0x88d4f8);
  brush.Fade(-9, -9, 220, 170, 0x58b4f0, 0xd8f4ff);
  for (const float x : {36, 54, 72}) brush.Dot(x, x == 54 ? 36 : 42, x == 54 ? 16 : 11, 0xffffff);
  brush.Oval(50, 200, 120, 60, 0x68c078);
  brush.Oval(170, 206, 110, 58, 0x88d080);
  struct Friend {
    float X;
    Paint Hair, Shirt;
  };
  // All parts are placed from X, and their order counts: the hair lies behind the face, the fringe
  // over it.
  for (const Friend& one : {Friend{66, 0x7c4e38, 0x8c7cf0}, {134, 0xff8ca8, 0xffc850}}) {
    brush.Oval(one.X, 200, 34, 44, one.Shirt);
    brush.Dot(one.X, 114, 37, one.Hair);
    brush.Oval(one.X, 124, 29, 27, 0xffe4cc);
    brush.Oval(one.X - 9, 103, 24, 10, one.Hair, -14);
    brush.Oval(one.X + 16, 105, 14, 8, one.Hair, 30);
    for (const float side : {-1, 1}) {
      brush.Oval(one.X + side * 12, 122, 4.5f, 7, 0x38325c);
      brush.Oval(one.X + side * 20, 134, 6, 4, 0xffa8a0);
    }
    brush.Oval(one.X, 138, 6, 5, 0xe8506a);
  }
}

const Treasure photo("gift/photo", [](Kit& kit) {
  {
    // The block ends this tilt before the front print gets its own.
    const auto behind = kit.At({-.05, .02, -.06}, 0, 0, -12);
    kit.Box({0, -.5, 0}, {.84, 1, .03}, 0xd8d0f4, .012f);
  }
  const auto tilted = kit.At({}, 0, 0, 7);
  kit.Box({0, -.5, 0}, {.84, 1, .03}, Milk, .012f);
  // Leaves .07 free at the top and the sides and .23 below, and lies .002 in front of the card so
  // that the two do not coincide.
  kit.Panel({0, -.27, .017}, {.7, .7}, Paint(0xffffff, .3f), {"snapshot", 2, 2, Snapshot});
  Puff(kit, {-.27, -.36, .02}, Heart, {.12, .12, .05}, Rouge);
});

}  // namespace
}  // namespace Zorvan::Studio
