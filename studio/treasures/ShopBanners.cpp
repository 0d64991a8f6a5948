// What stands on the counter of a shop, over its list.
#include "engine/graphics/Texture.h"
#include "engine/render/Still.h"
#include "studio/frame/Work.h"
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Trinkets;

constexpr int Width = 1080, Height = 360;

void Awning(Kit& kit, Paint first, Paint second) {
  for (int stripe = 0; stripe < 15; ++stripe) {
    // The stripes are centred on 0, from -4.34 to 4.34, and as their count is odd, both ends get
    // the first paint.
    const float x = (stripe - 7) * .62f;
    const Paint paint = stripe % 2 ? second : first;
    kit.Box({x, 2.1, -.2}, {.62, .5, .1}, paint);
    // Its middle lies on the lower edge of the box, so the lower half hangs out as a scallop, as
    // wide as the stripe.
    kit.Egg({x, 2.1, -.19}, {.31, .2, .06}, paint, 14);
  }
}

// Listed from the viewer's left to right, as +x is on the left. Presents take the height of their
// foot and the rest that of their middle: a coin of radius .45 stands on 0 when its center is at
// .45.
void MainShop(Kit& kit) {
  Awning(kit, Violet, Milk);
  Present(kit, {3.2, 0, 0}, .95f, Sky, Milk);
  Present(kit, {2.2, 0, .2}, .7f, Sun, Rouge);
  Coin(kit, {1.2, .45, 0}, .45f);
  Face(kit, {0, .72, -.1}, .72f, Sun);
  Puff(kit, {-1.25, .5, 0}, Heart, {.5, .5, .2}, Pink);
  Flower(kit, {-2.2, .5, .1}, .42f, Orange);
  Present(kit, {-3.2, 0, 0}, .95f, Leaf, Milk);
}

void Kiosk(Kit& kit) {
  Awning(kit, Rouge, Milk);
  const auto note = [&](float x, float tilt, Paint paint) {
    // Moves the origin to the head of the note, so that stem and flag tilt about it.
    const auto turned = kit.At({x, .3, 0}, 0, 0, tilt);
    kit.Egg({0, 0, 0}, {.24, .18, .16}, paint, 16);
    kit.Rod({-.2, 0, 0}, {-.2, 1, 0}, .045f, paint, 8);
    kit.Rod({-.2, 1, 0}, {-.5, .72, 0}, .06f, paint, 8);
  };
  note(3.1, 8, Sky);
  Puff(kit, {2, .55, 0}, Star, {.52, .52, .2}, Sun);
  Present(kit, {.95, 0, 0}, .85f, Pink, Milk);
  note(0, -6, Violet);
  Flower(kit, {-1, .5, .1}, .45f, Pink);
  Puff(kit, {-2, .5, 0}, Heart, {.5, .5, .2}, Rouge);
  note(-3.1, -8, Orange);
}

const Commission banners("treasures/shopBanners", [](Work& work) {
  for (const auto& [name, build] : {std::pair{"main", &MainShop}, std::pair{"kiosk", &Kiosk}}) {
    // Each banner needs a new kit, or the kiosk would stand among the things of the main shop.
    Kit kit(work.Roll);
    build(kit);
    const Shot shot{.Width = Width,
                    .Height = Height,
                    .Eye = {0, 1.5, 10},
                    .Target = {0, 1.2, 0},
                    .FieldOfView = 16};
    work.Write(std::string("Basics/shop/") + name + ".png", Portrait(kit, shot)->EncodePng());
  }
});

}  // namespace
}  // namespace Zorvan::Studio
