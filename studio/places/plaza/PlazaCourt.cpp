/*
 * Builds the court of the conservatory, with its porch, glass dome and greenery. The two floors
 * are laid in the coordinates of the whole place; then the origin moves to the porch and turns by
 * 90 degrees, so that +z looks east to the square. Porch and all that follows depend on that turn,
 * and the loop mirrors the planting about the porch's middle.
 */
#include "studio/places/Palette.h"
#include "studio/places/parts/Furnishings.h"
#include "studio/places/parts/Ground.h"
#include "studio/places/parts/Landmarks.h"
#include "studio/places/parts/Lights.h"
#include "studio/places/parts/Plants.h"
#include "studio/places/parts/Roofs.h"
#include "studio/places/pictures/Patterns.h"
#include "studio/places/pictures/Signs.h"
#include "studio/places/pictures/Windows.h"
#include "studio/places/plaza/Plaza.h"

namespace Zorvan::Studio::Plaza {

using namespace Palette;

namespace {

void Porch(Kit& kit) {
  {
    const auto solid = kit.Solid();
    kit.Box({0, 0, -3}, {4.6, 4, 3}, White.Glowing(.3f));
    for (const float x : {-2.1f, 2.1f}) kit.Drum({x, 0, 0}, .2f, 4, White.Glowing(.3f));
  }
  {
    const auto cutOut = kit.Of(Finish::CutOut);
    // Two leaves, each 1.6 wide, meet at x = 0. They stand 3 centimetres before the solid block,
    // whose front is at z = -1.5.
    for (const float x : {-.8f, .8f})
      kit.Panel({x, 0, -1.47}, {1.6, 3.3}, {0xc0fff0, .85f}, Windows::Arched());
  }
  Signboard(kit, {0, 3.6, .5}, 3.8f, Gold,
            Signs::Board("月の温室", "MOON CONSERVATORY", 0x1f8a7d, Cream));
  kit.Lamp({0, 2.8, .6}, 0xc0ffe8, 3, 7);
  // The origin moves to the top of the block, 4 metres up, so the roof itself is placed at
  // nothing.
  const auto gableFirst = kit.At({0, 4, -2.2}, 90);
  GabledRoof(kit, {}, {5, 4.8}, 1.6f, 0x5cc0b4, White);
}

}  // namespace

void ConservatoryCourt(Kit& kit) {
  const auto seeded = kit.Seeded("conservatory");
  Floor(kit, {-32, 1}, {-22, 19}, 0, 0xd4dcd0, Patterns::Flagstones());
  Floor(kit, {-52, -5}, {-32, 25}, 0, Grass, Patterns::Lawn(), 5);
  const auto facingTheSquare = kit.At({-29, 0, Center.Z}, 90);
  Porch(kit);
  GlassDome(kit, {0, 0, -12}, 8.5f, 5, false);
  for (const float side : {-1, 1}) {
    Hedge(kit, {side * 2.4f, 0, -1.4}, {side * 9, 0, -1.4}, 1.3f);
    Fence(kit, {{side * 2.3f, 0, -1.4}, {side * 9.5f, 0, -1.4}, {side * 9.5f, 0, .5}});
    Hedge(kit, {side * 9.2f, 0, -1.4}, {side * 9.2f, 0, 0}, 1.3f);
    Palm(kit, {side * 5.2f, 0, -2.8}, 1.25f);
    Tree(kit, {side * 10.5f, 0, -4}, 1.5f);
    HangingBasket(kit, {side * 2.7f, 3.8, .2}, .7f);
    FlowerPot(kit, {side * 2.9f, 0, .2}, 1.4f);
    Bench(kit, {side * 5.5f, 0, -.4}, 0);
    Bollard(kit, {side * 2.6f, 0, 4.5});
  }
}

}  // namespace Zorvan::Studio::Plaza
