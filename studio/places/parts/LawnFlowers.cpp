/*
 * Scatters tufts over a rectangle by dice, about 1.3 to a square unit, and skips spots the caller
 * refuses.
 */
#include "studio/places/parts/LawnFlowers.h"

#include "studio/places/Palette.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/pictures/Greenery.h"

namespace Zorvan::Studio {

using namespace Palette;

void LawnFlowers(Kit& kit, Vector2 low, Vector2 high, const std::function<bool(Vector3)>& isFree) {
  const Vector2 size = high - low;
  const int tufts = static_cast<int>(size.X * size.Y * 1.3f);
  for (int i = 0; i < tufts; ++i) {
    const Vector3 at{low.X + kit.Roll(0, size.X), 0, low.Y + kit.Roll(0, size.Y)};
    if (!isFree(at)) continue;
    // They grow in patches.
    const float patch = Sin(at.X * 75 + Sin(at.Z * 40) * 70) * Sin(at.Z * 65 + 30);
    // The patch value depends on position alone, so neighbours agree whatever the dice say. Above
    // .25 grow flowers, down to -.1 grass, and below that the lawn stays bare.
    if (patch > .25f) {
      Tuft(kit, at, {.75f, .38f}, White, i % 3 ? Greenery::Flowers() : Greenery::Bluebells());
    } else if (patch > -.1f) {
      const auto near = kit.Shown(Reach::Near);
      Tuft(kit, at, {.5f, kit.Roll(.18f, .32f)}, 0x90c868, Greenery::Blades());
    }
  }
}

}  // namespace Zorvan::Studio
