/*
 * Grows plants from lathed or swept trunks, bent surfaces and flat cards of leaves, each around
 * the origin of a frame set at its foot. What kit.At, Scaled, Of and Shown return is held in
 * locals because it acts until its scope ends; the foot is placed before the scale, so it stays in
 * the caller's units. The broad trees share one skeleton that hands every tip to a callback for
 * its crown, while pots, baskets and beds are put together from the smaller plants. kit.Roll
 * varies them, so equal arguments can give different plants.
 */
#include "studio/places/parts/Plants.h"

#include "studio/places/Palette.h"
#include "studio/places/pictures/Greenery.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

constexpr Paint Bark = 0x8c6454, DarkLeaf = 0x2f8a5c, LightLeaf = 0xb4e060;

// A trunk with seven boughs; `crown` is called at the tip of each. They show as far as `end`:
// within thick leaves the rest would only come through.
void Boughs(Kit& kit, Vector3 foot, float size, float spread, float end, auto crown) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  kit.Post({}, .2f, 3.6f);
  kit.Lathe({}, {{.3, -.1}, {.18, .4}, {.14, 2}, {.06, 3.6}}, Bark, 7);
  for (int i = 0; i < 7; ++i) {
    // Five low boughs stand 72 degrees apart. The last two are steep: 5 * 144 = 720 and 6 * 144 =
    // 864 point them at 0 and 144 degrees. They get a crown but no wood, as the trunk already
    // reaches 3.6.
    const bool isLow = i < 5;
    const Vector3 fork{0, 1.5f + i * .1f, 0};
    const Vector3 tip = Toward(i * (isLow ? 72 : 144), isLow ? spread : .45f)
                            .WithY((isLow ? 3.2f : 4.3f) + kit.Roll(-.3f, .3f));
    if (isLow) {
      const auto fading = kit.Of(Finish::CutOut);
      kit.Sweep(
          [&](float u) {
            // `u` covers only the part that shows, so with an `end` of .75 the bough stops there
            // and has still thinned to .012. The sag t * (1 - t) is nil at both ends, so a whole
            // bough meets its tip exactly.
            const float t = u * end;
            return Vector3::Lerp(fork, tip, t) - Vector3{0, t * (1 - t), 0};
          },
          [](float u) { return .085f - u * .073f; }, Bark, 3, 4);
    }
    crown(tip);
  }
}

}  // namespace

void Tree(Kit& kit, Vector3 foot, float size) {
  Boughs(kit, foot, size, 1, .75f, [&](Vector3 tip) {
    kit.Foliage(tip, {1.05, .95, 1.05}, DarkLeaf, LightLeaf, 24, Greenery::Leaves());
  });
}

void CherryTree(Kit& kit, Vector3 foot, float size) {
  Boughs(kit, foot, size, 1.6f, .75f, [&](Vector3 tip) {
    kit.Foliage(tip, {1.25, .85, 1.25}, {0xf898bc, .15f}, {0xffe0ea, .15f}, 27,
                Greenery::Blossom());
  });
  // The frame of Boughs has ended here, so the offset is scaled by hand: at size 2 the lamps hang
  // 3.2 up and 4 to either side.
  for (const float side : {-2, 2}) kit.Lamp(foot + Vector3{0, 1.6, side} * size, 0xffc8d8, 1.8f, 6);
}

void GrassRound(Kit& kit, Vector3 foot, float radius) {
  const auto solid = kit.Solid();
  kit.Drum(foot, radius, .08f, Grass, 10);
}

void Willow(Kit& kit, Vector3 foot, float size) {
  Boughs(kit, foot, size, 1.1f, 1, [&](Vector3 tip) {
    const Vector3 top = tip + Vector3{0, .7, 0};
    kit.Foliage(top, {.95, .5, .95}, 0x58a858, 0xc8ec78, 9, Greenery::Leaves());
    const auto cutOut = kit.Of(Finish::CutOut);
    for (float yaw = 0; yaw < 360; yaw += 72) {
      const auto turned = kit.At(top, yaw + kit.Roll(-25, 25));
      const float length = kit.Roll(2, 2.7f);
      const auto hang = [&](float u, float v) {
        // At v = 1 the strip starts .25 above `top` and .3 out; at v = 0 it hangs `length` lower
        // and 1.05 out. The cube keeps the lower half nearly upright and bends the strip in only
        // towards the crown.
        return Vector3{(.5f - u) * .95f, .25f - length * (1 - v) * (1.4f - v) / 1.4f,
                       1.05f - .75f * v * v * v};
      };
      const Paint green = Paint(0x68b458).Mixed(0xc8ec78, kit.Roll(0, 1));
      for (Point& point : kit.Surface(1, 3, hang, green, Greenery::Strands())) {
        // Normals tilted upwards light the strips as one soft mass. Sway is 1 where Uv.Y is 0 and
        // nothing where it is 1, so the root stays fixed.
        point.Normal = (point.Normal + Vector3::Up()).Normalized();
        point.Sway = 1 - point.Uv.Y;
      }
    }
  });
  kit.Lamp(foot + Vector3{0, 1.2, 0}, 0xd8ffc0, 1.6f, 5.5f);
}

void Pine(Kit& kit, Vector3 foot, float size) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  kit.Post({}, .7f, 3.6f);
  kit.Lathe({}, {{.2, -.4}, {.13, 1.2}}, Bark, 5);
  const Paint green = Paint(0x2a7a64).Mixed(0x4c9c5c, kit.Roll(0, 1));
  for (float tier = 0; tier < 4; ++tier) {
    const float radius = 1.55f - tier * .32f, base = .8f + tier * .95f;
    const auto skirt = [&](float u, float v) {
      // Six waves over the 12 columns below put the points on crests and troughs in turn: at the
      // hem the radius is multiplied by 1.12, then by .88. Keep two columns to a wave, or the
      // zigzag loses its shape.
      const float jag = Cos(u * 360 * 6) * (1 - v) * .12f;
      return Toward(tier * 30 - u * 360, radius * (1 - v) * (1 - v * .3f) * (1 + jag))
          .WithY(base + v * 1.7f - jag);
    };
    for (Point& point : kit.Surface(12, 1, skirt, green.Mixed(LightLeaf, tier * .09f))) {
      point.Normal = (point.Normal + Vector3::Up() * .3f).Normalized();
    }
    const auto underside = [&](float u, float v) {
      return Vector3::Lerp({0, base + .4f, 0}, skirt(u, 0), v);
    };
    const auto near = kit.Shown(Reach::Near);
    kit.Surface(12, 1, underside, green.Darker(.2f));
  }
}

void Palm(Kit& kit, Vector3 foot, float size) {
  const auto here = kit.At(foot, kit.Roll(0, 360));
  const auto scaled = kit.Scaled(size);
  const auto trunk = [](float t) { return Vector3{0, t * 4.4f, t * t * .8f}; };
  kit.Post({}, .2f, 4);
  // Fourteen steps for seven ripples, so the radius swings by .014 either way from one ring to the
  // next and notches the bark.
  kit.Sweep(
      trunk, [](float t) { return .17f - t * .07f + Cos(t * 360 * 7) * .014f; }, 0xa8805c, 14, 6);
  Rosette(kit, trunk(1), 2.5f, {0x68c068, .15f}, 15, Greenery::Frond());
}

void Bush(Kit& kit, Vector3 center, float radius, bool hasFlowers, float lowest) {
  kit.Ball(center, radius * .6f, 0x4c9854, 4);
  kit.Foliage(center, Vector3::One() * radius, 0x3c8c54, 0xa4d860, 9, Greenery::Leaves(), lowest,
              true);
  if (!hasFlowers) return;
  kit.Foliage(center + Vector3{0, radius * .55f, 0}, Vector3{.75, .4, .75} * radius,
              Candy(kit.Roll.Below(5)), 0xffe0d8, 6, Greenery::Blossom(), lowest);
}

void Rosette(Kit& kit, Vector3 root, float length, Paint paint, int leaves, const Picture& leaf) {
  const auto cutOut = kit.Of(Finish::CutOut);
  const float first = kit.Roll(0, 360);
  for (int i = 0; i < leaves; ++i) {
    // 137.5 is the golden angle, which spreads the leaves evenly round the root whatever their
    // number.
    const auto turned = kit.At(root, first + i * 137.5f);
    // Near 0 for the outermost leaf, near 1 for the innermost. At v = 1 the arch ends at height
    // steep - .15 and distance .9 - .45 * steep, both times `length`: of ten leaves the first dips
    // to -.1 and reaches .88 out, the last stands .8 high and .47 out.
    const float steep = (i + .5f) / leaves;
    const auto arch = [&](float u, float v) {
      return Vector3{(u - .5f) * .48f, v * (.55f + steep * .75f) - v * v * (.7f - steep * .25f),
                     v * (.9f - steep * .45f)} *
             length;
    };
    for (Point& point : kit.Surface(1, 3, arch, paint.Darker(.3f * (1 - steep)), leaf)) {
      point.Normal = (point.Normal * .4f + Vector3::Up()).Normalized();
      point.Sway = point.Uv.Y * std::min(1.f, length / 3);
    }
  }
}

void Tuft(Kit& kit, Vector3 foot, Vector2 size, Paint paint, const Picture& picture) {
  const auto cutOut = kit.Of(Finish::CutOut);
  const float first = kit.Roll(0, 180);
  for (const float yaw : {first, first + 90}) {
    const auto turned = kit.At(foot, yaw);
    const auto card = [&](float u, float v) { return Vector3{(.5f - u) * size.X, v * size.Y, 0}; };
    for (Point& point : kit.Surface(1, 1, card, paint, picture)) {
      // Both cards take the same light from above, which hides that they are flat.
      point.Normal = Vector3::Up();
      point.Sway = point.Uv.Y * .6f;
    }
  }
}

void FlowerPot(Kit& kit, Vector3 foot, float size) {
  const auto here = kit.At(foot);
  const auto scaled = kit.Scaled(size);
  kit.Post({}, .26f, .9f);
  kit.Lathe({}, {{.17, 0}, {.26, .42}, {0, .42}}, Terracotta, 8);
  Bush(kit, {0, .7, 0}, .38f, true);
}

void PottedPalm(Kit& kit, Vector3 foot, float size) {
  const auto here = kit.At(foot);
  const auto scaled = kit.Scaled(size);
  kit.Post({}, .32f, 1.2f);
  kit.Lathe({}, {{.2, 0}, {.3, .2}, {.32, .5}, {.27, .52}, {0, .46}}, Cream, 12);
  kit.Rod({0, .45, 0}, {0, 1.1, 0}, .04f, 0xa8805c);
  Rosette(kit, {0, 1.05, 0}, 1.15f, 0x58b868, 10, Greenery::Frond());
  Rosette(kit, {0, .48, 0}, .6f, 0x48a060, 6, Greenery::BroadLeaf());
}

void HangingBasket(Kit& kit, Vector3 hook, float drop) {
  const auto here = kit.At(hook - Vector3{0, drop, 0});
  kit.Rod({}, {0, drop, 0}, .008f, Iron, 3);
  kit.Lathe({}, {{0, -.3}, {.22, -.22}, {.32, 0}}, Wood, 8);
  Bush(kit, {0, .12, 0}, .42f, true);
  // A tuft grows up from its foot, so the foot lies 1.2 below the rim and the upper edge, 1.25
  // higher, ends just inside the basket.
  Tuft(kit, {0, -1.2, 0}, {.85, 1.25}, {0x78c868, .2f}, Greenery::Strands());
}

void Planter(Kit& kit, Vector3 foot, float width, Paint box) {
  const auto here = kit.At(foot);
  kit.Block({}, {width, .9, .44});
  kit.Box({}, {width, .36, .42}, box);
  // A width of 1.4 gives round(3.1) = 3 bushes, at -.47, 0 and .47. Below about .22 the count is 0
  // and the box stays empty.
  const float count = std::round(width / .45f);
  for (float i = .5f; i < count; ++i) {
    Bush(kit, {(i / count - .5f) * width, .48, 0}, .3f, true, .37f);
  }
}

void FlowerBed(Kit& kit, Vector3 foot, float radius) {
  const auto here = kit.At(foot);
  kit.Post({}, radius, .9f);
  kit.Lathe({}, {{radius, 0}, {radius, .36}, {radius - .25f, .36}, {radius - .25f, .28}}, 0xd8a088,
            18);
  kit.Lathe({}, {{radius - .2f, .28}, {0, .45}}, Grass, 12);
  // The fraction is cut off: a radius of 2 gives 11 plants. They stand on a ring .65 inside the
  // edge, so the radius has to be larger than that.
  const int count = radius * 5.5f;
  for (int i = 0; i < count; ++i) {
    const Vector3 at = Toward(360.f * i / count, radius - .65f);
    if (i % 2) {
      Bush(kit, at.WithY(.52f), .37f, i % 3);
    } else {
      Tuft(kit, at.WithY(.3f), {.85, .45}, White, Greenery::Flowers());
    }
  }
}

void Hedge(Kit& kit, Vector3 from, Vector3 to, float height) {
  const float length = Vector3::Distance(from, to);
  const auto here = kit.At((from + to) / 2, YawAlong(from, to));
  kit.Block({}, {length, height, .9});
  kit.Box({}, {length, height - .25f, .45}, 0x48985c);
  // Clumps stand about .9 apart, each in the middle of its share; a hedge shorter than .45 gets
  // none.
  const float count = std::round(length / .9f);
  for (float i = .5f; i < count; ++i) {
    kit.Foliage({(i / count - .5f) * length, height * .6f, 0}, {.75, height * .5f, .42}, DarkLeaf,
                LightLeaf, 18, Greenery::Leaves());
  }
}

}  // namespace Zorvan::Studio
