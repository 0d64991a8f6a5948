/*
 * Builds pitched and curved roofs out of tiled surfaces, each with an underside of its own. A
 * gabled roof is one slope drawn twice, back to back across the ridge, and the street gate carries
 * the hollow four-sided roof on its posts. Every side is modelled facing +z and turned into place
 * by a frame that lasts for its scope.
 */
#include "studio/places/parts/Roofs.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/pictures/Patterns.h"

namespace Zorvan::Studio {

using namespace Palette;

void Eave(Kit& kit, Vector3 back, float width, float depth, float drop, Paint tiles) {
  const auto here = kit.At(back);
  const auto coarse = kit.CutTo(3);
  kit.Extrude({}, {{0, -.2}, {0, -.02}, {depth, -drop - .02f}, {depth, -drop - .14f}}, width,
              tiles.Darker(.35f));
  // Starts at the lower corner on the +x side and runs up to `back`. The slab's top lies .02
  // beneath, so the two surfaces don't flicker through each other.
  kit.Tiled({width / 2, -drop, depth}, {-width, 0, 0}, {0, drop, -depth}, 2.3f, tiles,
            Patterns::RoofTiles());
}

void GabledRoof(Kit& kit, Vector3 foot, Vector2 size, float height, Paint tiles, Paint wall) {
  const auto here = kit.At(foot);
  const auto coarse = kit.CutTo(3);
  const float half = size.Y / 2, overhang = .65f;
  kit.Extrude({}, {{-half, 0}, {0, height}, {half, 0}}, size.X, wall);
  for (const float yaw : {0, 180}) {
    const auto side = kit.At({}, yaw);
    // The drop grows with the overhang to keep the pitch of the gable. With a depth of 4 and a
    // height of 1.5 it is 1.5 * (1 + .65 / 2) = 1.99 over 2.65, the same .75 per metre as 1.5 over
    // 2.
    Eave(kit, {0, height + .2f, 0}, size.X + .5f, half + overhang, height * (1 + overhang / half),
         tiles);
  }
  kit.Box({0, height + .1f, 0}, {size.X + .6f, .26, .3}, tiles.Darker(.3f));
}

void TempleRoof(Kit& kit, Vector3 foot, Vector2 eaves, Vector2 top, float height, Paint tiles) {
  for (int side = 0; side < 4; ++side) {
    const auto turned = kit.At(foot, side * 90);
    const auto slope = [&](float u, float v) {
      const Vector2 half = Vector2::Lerp(eaves, top, v) / 2;
      // `x` runs from 1 to -1 along the side. Its fourth power leaves the middle flat and lifts
      // only the corners, by .3 of the height at the eaves and by nothing at the top. Neighbouring
      // sides agree at x = 1 and -1, so their edges meet.
      const float x = 1 - 2 * u, lift = x * x * x * x * (1 - v) * (1 - v) * .3f;
      return Vector3{x * (side % 2 ? half.Y : half.X), (v * (.45f + .55f * v) + lift) * height,
                     side % 2 ? half.X : half.Y};
    };
    const float count = std::max(1.f, std::round((side % 2 ? eaves.Y : eaves.X) / 2.4f));
    for (float i = 0; i < count; ++i) {
      kit.Surface(
          2, 3, [&](float u, float v) { return slope((i + u) / count, v); }, tiles,
          Patterns::RoofTiles());
    }
    // Two steps to each strip of tiles, as above, so that from two strips on the underside and the
    // rim bend at the same points as the tiles.
    const int steps = std::max(2, static_cast<int>(count)) * 2;
    kit.Surface(
        steps, 2,
        [&](float u, float v) {
          return slope(1 - u, v) - Vector3{0, .1, 0};
        },
        Red.Darker(.25f));
    kit.Sweep([&](float t) { return slope(t, 0) - Vector3{0, .05, 0}; }, .09f, Cream, steps, 4);
    // One ridge per side, at u = 0, is enough: the four turns cover the four corners.
    kit.Sweep([&](float t) { return slope(0, t); }, .12f, tiles.Darker(.3f), 4, 4);
  }
}

void StreetGate(Kit& kit, Vector3 foot, float span, const Picture& front, const Picture& back) {
  const auto here = kit.At(foot);
  for (const float x : {-span / 2, span / 2}) {
    kit.Post({x, 0, 0}, .3f, 5);
    kit.Drum({x, 0, 0}, .3f, .5f, Iron, 12);
    kit.Lathe({x, 0, 0}, {{.2, .5}, {.2, 2.2}, {.2, 4}, {.2, 6}}, Red, 12);
    PaperLantern(kit, {x * .8f, 4.3, 0}, 0xffd088, 1.7f);
  }
  kit.Box({0, 4.3, 0}, {span + 1.2f, .26, .26}, Red);
  kit.Box({0, 5.75, 0}, {span + 1.6f, .26, .3}, Red);
  TempleRoof(kit, {0, 5.95, 0}, {span + 2.8f, 2.3}, {span + .8f, .05}, .8f, Slate);
  for (const float yaw : {0, 180}) {
    const auto side = kit.At({}, yaw);
    Signboard(kit, {0, 4.55, .06}, 4.4f, DarkWood, yaw == 0 ? front : back);
    kit.Lamp({0, 4, 1.5}, Warm, 3, 8);
  }
}

}  // namespace Zorvan::Studio
