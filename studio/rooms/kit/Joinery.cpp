/*
 * Builds the shapes that many pieces share from the kit's boxes, rods, turned profiles and curved
 * surfaces. They are placed relative to wherever the kit stands when they are called. `Cushion`
 * and `Halo` also go back over the points that they have just made, to set normals or tints that
 * the kit cannot know.
 */
#include "studio/rooms/kit/Joinery.h"

#include <cmath>

namespace Zorvan::Studio::Joinery {

void Legs(Kit& kit, Vector2 apart, float height, Paint paint) {
  for (const float x : {-apart.X, apart.X}) {
    for (const float z : {-apart.Y, apart.Y}) {
      kit.Lathe({x, 0, z}, {{.016, 0}, {.028, height}}, paint, 8);
    }
  }
}

void Cushion(Kit& kit, Vector3 center, Vector3 size, Paint paint) {
  // Works on the size and puts the sign back, since a broken power of a negative number is not a
  // number. Powers below 1 push values outwards and so make the shape boxier: .5 to the power of
  // .4 is about .76.
  const auto squared = [](float value, float power) {
    return std::copysign(std::pow(std::abs(value), power), value);
  };
  const auto at = [&](float u, float v) {
    // `u` goes once around; `v` climbs from the underside at 0 to the top at 1, and the ring
    // shrinks to a point at both.
    const float ring = squared(Sin(v * 180), .55f), turn = 180 - 360 * u;
    return center + Vector3::Scale({squared(Sin(turn), .4f) * ring, -squared(Cos(v * 180), .8f),
                                    squared(Cos(turn), .4f) * ring},
                                   size / 2);
  };
  for (Point& point : kit.Surface(20, 8, at, paint)) {
    // The normals of the solid itself: measured along the surface they would show its seam.
    const Vector3 inside =
        kit.Here().Rotation.Inverse().Rotate(point.Position - kit.Here().Apply(center));
    // `inside` is turned back but still scaled, hence the scale in the divisor: at a side the
    // quotient is ±1. Cubing it keeps the faces flat and bends the normal only near the edges:
    // half way out gives .125.
    const auto slope = [&](float along, float length, float power) {
      return squared(along * 2 / (length * kit.Here().Scale), power) / length;
    };
    point.Normal = kit.Here().Rotation.Rotate(Vector3{
        slope(inside.X, size.X, 3), slope(inside.Y, size.Y, 1.5f), slope(inside.Z, size.Z, 3)}
                                                  .Normalized());
  }
}

void Books(Kit& kit, Vector3 foot, float length) {
  const auto plain = kit.CutTo(1);
  // The first book is .05 wide, the others as rolled. The row ends before a book that would pass
  // `length`, so it may fall a little short, and a length of .05 or less gives none.
  for (float x = 0, width = .05f; x + width < length; width = kit.Roll(.03f, .06f)) {
    const float height = kit.Roll(.17f, .26f);
    const Paint cover = kit.Roll.Of<Paint>({0xe88080, 0x749cd8, Mustard, Linen, 0x68b898, Lilac});
    const Vector3 here = foot + Vector3{x + width / 2, 0, 0};
    kit.Box(here, {width, height, .17}, cover);
    // The spine is at z = .085, so the label stands .002 before it.
    kit.Panel(here + Vector3{0, height * .68f, .087}, {width * .7f, .03}, cover.Lighter(.65f));
    x += width + .003f;
  }
}

void PottedLeaves(Kit& kit, Vector3 foot, float size, Paint pot) {
  const auto here = kit.At(foot);
  const auto scaled = kit.Scaled(size);
  kit.Lathe({}, {{0, 0}, {.12, 0}, {.18, .12}, {.19, .32}, {.16, .32}, {.16, .28}}, pot, 16);
  kit.Lathe({}, {{.16, .28}, {0, .29}}, Walnut.Darker(.4f), 16);
  const auto plain = kit.CutTo(1);
  for (float i = 0; i < 17; ++i) {
    // Steps of 137.5 degrees, the golden angle, keep the leaves from lining up. From the first to
    // the last the tilt falls from 24 to 6.4 while the stem grows from .25 to .81, so the
    // innermost stand tallest and straightest.
    const auto stem = kit.At({0, .28, 0}, i * 137.5f, 24 - i * 1.1f);
    kit.Rod({}, {0, .25f + i * .035f, 0}, .008f, 0x5c9850, 3);
    const auto leaf = kit.At({0, .25f + i * .035f, 0}, 0, 30);
    kit.Egg({0, .13, 0}, {.1, .16, .014}, Paint(0x3c9c68).Mixed(0x98d468, i / 16));
  }
}

void Drawer(Kit& kit, Vector3 foot, Vector2 size, Paint paint) {
  kit.Box(foot, {size.X, size.Y, .024}, paint, .008f);
  kit.Ball(foot + Vector3{0, size.Y / 2, .02}, .016f, Walnut);
}

void Frame(Kit& kit, Vector2 size, Paint frame, const Picture& picture) {
  kit.Box({0, -size.Y / 2 - .04f, .018}, {size.X + .08f, size.Y + .08f, .032}, frame, .008f);
  // The frame's front is at .018 + .016 = .034, which puts the picture .003 before it.
  kit.Panel({0, -size.Y / 2, .037}, size, Paint(0xffffff, .15f), picture);
}

void Halo(Kit& kit, Vector3 center, float radius, Paint paint) {
  const auto light = kit.Of(Finish::Light);
  const auto disc = [&](float u, float v) {
    return center + Vector3{Sin(u * 360), Cos(u * 360), 0} * (radius * v);
  };
  for (Point& point : kit.Surface(10, 2, disc, paint)) {
    // `out` is 0 in the middle and 1 at the rim; at .5 a quarter of the alpha is left.
    const float out = Vector3::Distance(point.Position, kit.Here().Apply(center)) / radius;
    point.Tint = paint.Faded(paint.Tint.A * (1 - out) * (1 - out)).Tint;
  }
}

}  // namespace Zorvan::Studio::Joinery
