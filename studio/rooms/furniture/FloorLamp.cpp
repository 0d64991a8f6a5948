/*
 * Models a three-legged lamp whose shade is a separate part, with ember, light and switch supplied
 * as text through .Effects and .Life.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  for (const float yaw : {0, 120, 240}) kit.Rod(Toward(yaw, .21f), {0, 1.05, 0}, .015f, Walnut, 6);
  kit.Rod({0, 1, 0}, {0, 1.3, 0}, .016f, Brass, 6);
  // X is the rim's radius and Y its height, matching the shade's lower and upper edges.
  for (const Vector2 rim : {Vector2{.235, 1.19}, Vector2{.152, 1.52}}) {
    kit.Lathe({0, rim.Y, 0}, {{rim.X, 0}, {rim.X, .018}, {rim.X - .012f, .018}}, Coral, 18);
  }
  // Held until the function ends, so the shade belongs to "glow".
  const auto glow = kit.Part("glow");
  kit.Lathe({0, 1.2, 0}, {{0, .04}, {.23, 0}, {.15, .33}, {0, .3}}, {0xffe6b8, .55f}, 18);
}

const Furniture lamp({.Name = "floor_lamp",
                      .Build = Build,
                      .Effects = Glow + Ember({0, 1.35, 0}, 1) +
                                 Lamplight({0, 1.35, 0}, 1.6f, 3.6f),
                      .Life = Outlined + Switch(BoxOn({}, {.5, 1.55, .5}))});

}  // namespace
}  // namespace Zorvan::Studio
