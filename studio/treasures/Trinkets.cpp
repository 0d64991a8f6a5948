/*
 * Builds the small shapes that the pictures share out of the kit's simple solids. The outlines
 * give a flat rim point for a way around, and Puff asks one of them twice for each point of a
 * dome, for its place and for its colour. The larger shapes first move and scale the kit and then
 * build in units of their own size. Those settings last as long as the constants that hold them,
 * so these have to stay named and in their scope.
 */
#include "studio/treasures/Trinkets.h"

#include <algorithm>

namespace Zorvan::Studio::Trinkets {

Vector2 Round(float way) {
  return {Sin(way * 360), Cos(way * 360)};
}

Vector2 Heart(float way) {
  const float turn = way * 360, across = Sin(turn);
  // The notch at way 0 lies at about .41 and the tip at way .5 at about -.96; the added .1 lifts
  // the curve towards the middle.
  return {across * across * across,
          .1f + (13 * Cos(turn) - 5 * Cos(2 * turn) - 2 * Cos(3 * turn) - Cos(4 * turn)) / 16};
}

Vector2 Star(float way) {
  // A straight edge from each point to the waist beside it; the points are blunt.
  constexpr float Waist = .56f;
  const float fromPoint = std::abs(way * 5 - std::round(way * 5)) * 72;
  // The radius of a straight line from a point at 1 to the waist at .56, 36 degrees on: fromPoint
  // 0 gives 1, which the cap below cuts to .93, and 36 gives .56.
  const float edge = Waist * Sin(36) / (Sin(fromPoint) + Waist * Sin(36 - fromPoint));
  return Round(way) * std::min(edge, .93f);
}

Vector2 Gable(float way) {
  // This is the angle from the middle of the nearest side, not from the corner: 60 at way 0, 0 at
  // way 1/6. The side lies .5 from the center there, and the corner at 1 is cut to .88.
  const float fromCorner = 60 - std::abs(way * 3 - std::round(way * 3)) * 120;
  return Round(way) * std::min(.5f / Cos(fromCorner), .88f);
}

void Puff(Kit& kit, Vector3 center, const Outline& outline, Vector3 size, Paint top, Paint bottom) {
  constexpr int Around = 60, Outwards = 7;
  const auto at = [&](float way, float out) {
    // A quarter turn from the middle to the rim: out 0 lies size.Z in front of the center, out 1
    // on the outline itself. X changes its sign because outlines count to the viewer's right,
    // which is -x.
    const Vector2 rim = outline(way) * Sin(out * 90);
    return center + Vector3{-rim.X * size.X, rim.Y * size.Y, Cos(out * 90) * size.Z};
  };
  int index = 0;
  for (Point& point : kit.Surface(Around, Outwards, at, top)) {
    // Relies on Surface giving its points ring by ring, 61 to a ring, with the first place
    // repeated at the end. Point 61 thus has way 0 and out 1/7. The index moves on in the next
    // line, so way has to be read before it.
    const float way = 1.f * (index % (Around + 1)) / Around;
    const float out = 1.f * (index++ / (Around + 1)) / Outwards;
    const float height = outline(way).Y * Sin(out * 90);
    point.Tint = bottom.Mixed(top, std::clamp(.5f + height * .6f, 0.f, 1.f)).Tint;
  }
}

void Face(Kit& kit, Vector3 center, float radius, Paint skin) {
  const auto here = kit.At(center);
  const auto sized = kit.Scaled(radius);
  Puff(kit, {}, Round, {1, 1, .4}, skin.Lighter(.25f), skin);
  for (const float side : {-1, 1}) {
    kit.Egg({side * .33f, .14, .36}, {.11, .17, .06}, Ink, 12);
    kit.Ball({side * .33f + .03f, .21, .42}, .035f, Milk, 6);
    kit.Egg({side * .6f, -.14, .29}, {.15, .09, .04}, Paint(0xff8c90), 12);
  }
  const auto smile = [](float t) {
    return Vector3{.2f * Cos(180 * t), -.14f - .16f * Sin(180 * t), .4};
  };
  kit.Sweep(smile, .04f, Ink, 10, 6);
}

void Flower(Kit& kit, Vector3 center, float radius, Paint petals) {
  const auto here = kit.At(center);
  const auto sized = kit.Scaled(radius);
  for (float turn = 0; turn < 360; turn += 72) {
    const auto petal = kit.At({}, 0, 0, turn);
    kit.Egg({0, .55, 0}, {.4, .46, .2}, petals.Glowing(.1f), 14);
  }
  kit.Egg({0, 0, .16}, {.28, .28, .16}, Sun, 10);
}

void Bow(Kit& kit, Vector3 center, float size, Paint paint) {
  const auto here = kit.At(center);
  const auto sized = kit.Scaled(size);
  for (const float side : {-1, 1}) {
    {
      // The block ends this tilt before the tails are made, which would otherwise swing out with
      // the loop.
      const auto loop = kit.At({side * .48f, .16, 0}, 0, 0, side * 24);
      kit.Egg({}, {.46, .28, .2}, paint, 14);
      kit.Egg({side * .06f, 0, .1}, {.24, .12, .13}, paint.Darker(.4f), 12);
    }
    kit.Sweep(
        [=](float t) {
          return Vector3{side * (.1f + t * .4f), -.1f - t * .6f, .02f};
        },
        [](float t) { return .07f + t * .07f; }, paint.Darker(.1f), 4, 8);
  }
  kit.Ball({0, .04, .08}, .2f, paint.Lighter(.15f), 12);
}

void Present(Kit& kit, Vector3 foot, float size, Paint paper, Paint ribbon) {
  const auto here = kit.At(foot);
  const auto sized = kit.Scaled(size);
  kit.Box({}, {.84, .6, .84}, paper, .05f);
  kit.Box({0, .56, 0}, {.96, .22, .96}, paper.Lighter(.2f), .05f);
  // Reaches .015 over the lid, .01 past its sides and .005 under the box, so that the ribbon
  // doesn't share a plane with the paper.
  kit.Box({0, -.005, 0}, {.2, .8, .98}, ribbon, .02f);
  kit.Box({0, -.005, 0}, {.98, .8, .2}, ribbon, .02f);
  Bow(kit, {0, .92, .05}, .42f, ribbon);
}

void Coin(Kit& kit, Vector3 center, float radius) {
  const auto here = kit.At(center);
  const auto sized = kit.Scaled(radius);
  {
    const auto facing = kit.At({}, 0, 90);
    kit.Lathe({},
              {{0, -.22}, {.95, -.22}, {1, -.17}, {1, -.02}, {.95, .04}, {.82, .04}, {.78, -.03}},
              Gold, 48);
  }
  // With a radius of .8 it reaches past the inner edge of the rim at .78, so no gap shows around
  // the sunken face.
  Puff(kit, {0, 0, -.04f}, Round, {.8, .8, .02}, Paint(0xffe48c), Paint(0xffb840));
  const Picture letters{"coin", 2, 2,
                        [](Brush& brush) { brush.Text("eL", 100, 94, 126, 0xffffff, 190); }};
  const auto cutOut = kit.Of(Finish::CutOut);
  kit.Panel({0, -.64, .012}, {1.3, 1.3}, 0xa85418, letters);
  // The pale copy lies behind the brown letters, shifted to the viewer's right and down, so only
  // its edge shows and the letters look pressed in.
  kit.Panel({-.03, -.68, 0}, {1.3, 1.3}, Paint(0xfff8d8, .5f), letters);
}

void Lantern(Kit& kit, Vector3 center, Paint paper, const std::string& name,
             const std::function<void(Brush&)>& sign) {
  const auto here = kit.At(center);
  const Picture skin{"lantern " + name, 4, 2, [=](Brush& brush) {
                       brush.Ground(paper);
                       brush.Fade(-9, 0, 420, 100, paper.Darker(.1f), paper.Lighter(.3f));
                       brush.Fade(-9, 100, 420, 110, paper.Lighter(.3f), paper.Darker(.1f));
                       for (float y = 20; y < 200; y += 20)
                         brush.Box(-9, y, 420, 2.5f, paper.Darker(.5f).Faded(.35f));
                       // Comes last, so that the sign lies over the ribs.
                       sign(brush);
                     }};
  kit.Egg({}, {.46, .42, .46}, Paint(0xffffff, .6f), 36, skin);
  for (const float side : {-1, 1}) {
    const float y = side * .41f;
    kit.Lathe({0, y - .05f, 0}, {{0, 0}, {.22, 0}, {.22, .1}, {0, .1}}, Ink, 24);
  }
  kit.Sweep(
      [](float t) {
        return Vector3{.14f * Cos(180 * t), .44f + .14f * Sin(180 * t), 0};
      },
      .022f, Ink, 12, 6);
  kit.Lathe({0, -.66, 0}, {{0, 0}, {.07, 0}, {.03, .2}}, paper.Darker(.2f), 12);
}

}  // namespace Zorvan::Studio::Trinkets
