// What a cleaned street gives back: a drop of light with a leaf in it.
#include <cmath>

#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Trinkets;

constexpr Paint Fresh = 0x5ce8c4, Deep = 0x28b0a8;

// From its tip, clockwise.
Vector2 DropShape(float way) {
  // `waist` is 1 at the tip and 0 at the bottom. Near the tip it narrows the drop to .38 of its
  // width and lifts it to a height of 1.04, while the bottom stays round at -.98.
  const float turn = way * 360, waist = Cos(turn / 2) * Cos(turn / 2);
  return {Sin(turn) * (1 - waist * .62f), Cos(turn) * .86f + waist * .3f - .12f};
}

const Treasure cleanEnergy("item/clean_energy", [](Kit& kit) {
  Puff(kit, {0, -.04f, 0}, DropShape, {.46f, .5f, .2f}, Fresh.Glowing(.5f), Deep.Glowing(.4f));
  {
    const auto leaf = kit.At({0, -.12f, .17f}, 0, 0, -32);
    // The power draws both ends into points. It needs the absolute value, since a negative base
    // would give no number; the sign comes back with .55 or -.55.
    const auto blade = [](float way) {
      return Vector2{std::pow(std::abs(Sin(way * 360)), 1.6f) * (way < .5f ? .55f : -.55f),
                     Cos(way * 360)};
    };
    Puff(kit, {}, blade, {.27f, .25f, .06f}, Milk.Glowing(.5f));
    kit.Rod({0, -.28f, .04f}, {0, .1f, .07f}, .014f, Leaf, 5);
  }
  // The third number is a size here, not a depth.
  for (const auto& [x, y, size] :
       {Vector3{-.42f, .3f, .1f}, Vector3{.44f, .16f, .075f}, Vector3{-.4f, -.34f, .06f}}) {
    Puff(kit, {x, y, .05f}, Star, {size, size, size * .4f}, Sun.Glowing(.6f));
  }
});

}  // namespace
}  // namespace Zorvan::Studio
