/*
 * Lays down what is walked on and what bounds it. What is seen and what carries or stops the
 * walker are often separate shapes: the floor has a Block under its tiles, the stairs an unseen
 * ramp, and the fence is nothing but Blocks.
 */
#include "studio/places/parts/Ground.h"

#include "studio/places/pictures/Patterns.h"

namespace Zorvan::Studio {

void Floor(Kit& kit, Vector2 low, Vector2 high, float y, Paint paint, const Picture& pattern,
           float tile) {
  const Vector2 size = high - low, middle = (low + high) / 2;
  const auto fine = kit.CutTo(tile / 2);
  kit.Tiled({low.X, y, low.Y}, {size.X, 0, 0}, {0, 0, size.Y}, tile, paint, pattern);
  // The Block's top is level with the tiles. `low` has to be the smaller corner on both axes, or
  // the size turns negative.
  kit.Block({middle.X, y - .5f, middle.Y}, {size.X, .5, size.Y});
}

void StoneRings(Kit& kit, Vector3 center, float radius, const std::vector<Paint>& rings) {
  constexpr float Width = .45f;
  for (const Paint paint : rings) {
    // A radius of 2 gives 6 + 2 = 8 stones, and small rings get at least 6. The random start keeps
    // the joints of neighbouring rings from lining up.
    const float count = std::max(6.f, std::round(radius * 3.2f) + 2), first = kit.Roll(0, 360);
    for (float i = 0; i < count; ++i) {
      // Neighbours are cut differently; so they overlap a little, and one lies lower.
      const auto arc = [&](float u, float v) {
        return center + Toward(first + (i + u) * 360 / count, radius + v * (Width + .03f))
                            .WithY(.008f - v * .004f);
      };
      kit.Surface(3, 1, arc, paint, Patterns::Setts());
    }
    radius += Width;
  }
}

void Stairs(Kit& kit, Vector3 foot, float width, int steps, Paint paint, Vector2 step) {
  const auto here = kit.At(foot);
  for (float i = 0; i < steps; ++i) {
    kit.Box({0, 0, -(i + .5f) * step.X}, {width, (i + 1) * step.Y, step.X},
            paint.Darker(kit.Roll(0, .08f)));
  }
  const auto unseen = kit.Unseen();
  const float run = steps * step.X, rise = steps * step.Y;
  // The ramp begins one step before the foot, so that it runs along the front edges of the steps:
  // with the default step it is .16 high at z = 0, as the first step is.
  kit.Extrude({}, {{-run, 0}, {-run, rise}, {step.X - run, rise}, {step.X, 0}}, width, {});
}

void Fence(Kit& kit, const std::vector<Vector3>& posts) {
  // Fewer than two posts make no fence. It does not close by itself; for that the first post has
  // to be repeated at the end.
  for (std::size_t i = 1; i < posts.size(); ++i) {
    const Vector3 from = posts[i - 1], to = posts[i];
    const auto along = kit.At((from + to) / 2, YawAlong(from, to));
    kit.Block({0, -2, 0}, {Vector3::Distance(from, to) + .3f, 8, .3});
  }
}

void Decal(Kit& kit, Vector3 center, Vector2 size, Paint paint, const Picture& picture) {
  const auto cutOut = kit.Of(Finish::CutOut);
  // Higher than the stones of StoneRings, which reach .008, so a decal shows on top of them.
  kit.Mat(center + Vector3{0, .012, 0}, size, paint, picture);
}

}  // namespace Zorvan::Studio
