/*
 * Models a glowing moon on a wooden foot; ball and craters share the "glow" part, and the light
 * and switch come as text.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  kit.Lathe({}, {{0, 0}, {.085, 0}, {.06, .05}, {0, .05}}, Walnut, 14);
  const auto glow = kit.Part("glow");
  const Paint moon{0xffe2a4, .6f};
  kit.Ball({0, .17, 0}, .135f, moon, 18);
  for (float i = 0; i < 7; ++i) {
    // Each crater gets its own frame at the moon's centre, so pushing it .129 forward lands it
    // near the surface of radius .135.
    const auto turned = kit.At({0, .17, 0}, i * 137.5f - 20, -45 + i * 12);
    const float size = kit.Roll(.018f, .032f);
    kit.Egg({0, 0, .129}, {size, size, .008}, moon.Mixed({0xe8b070, .6f}, .6f));
  }
}

const Furniture lamp({.Name = "lamp",
                      .Build = Build,
                      .Effects = Glow + Ember({0, .25, 0}, 1.7f) +
                                 Lamplight({0, .25, 0}, 1.5f, 2.8f),
                      .Life = Outlined + Switch(BoxOn({}, {.4, .42, .4}))});

}  // namespace
}  // namespace Zorvan::Studio
