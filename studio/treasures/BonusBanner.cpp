// Seven presents under the city's moon, for the seven days of a page of the login bonus.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Still.h"
#include "studio/frame/Work.h"
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Trinkets;

constexpr int Width = 900, Height = 510;

void NightSky(Brush& brush) {
  brush.Fade(0, 0, Width, Height, 0x4c50c4, 0xffa4c4);
  for (int i = 0; i < 70; ++i) {
    brush.Star(brush.Roll(0, Width), brush.Roll(0, 300), brush.Roll(3, 9),
               Paint(0xfff4d0).Faded(brush.Roll(.4f, 1)), 4);
  }
  // A corner of 120 on a square of 240 makes the glow round. It is centred on the picture, behind
  // the moon.
  brush.Canvas.Shadow({330, 50, 240, 240}, Paint(0xffe8a0).Faded(.8f).Tint, 110, 120);
}

// A row of dots with a box from their middles down: only the upper halves show as billows, and the
// box closes the gaps between them. The row starts and ends outside the picture, so no edge stays
// bare.
void Clouds(Brush& brush, float top, Paint paint) {
  for (float x = brush.Roll(-40, 0); x < Width + 60; x += brush.Roll(50, 80))
    brush.Dot(x, top + 50, brush.Roll(36, 58), paint);
  brush.Box(0, top + 50, Width, Height, paint);
}

void Presents(Kit& kit) {
  {
    // Its own block, so that the presents below are not tilted with the moon.
    const auto nodding = kit.At({0, 2.1, -1.2}, 0, 0, 8);
    Face(kit, {}, 1.1f, Sun);
  }
  constexpr Paint papers[] = {Pink, Sky, Orange, Violet, Leaf, Sun, Rouge};
  for (int day = 0; day < 7; ++day) {
    // Side goes from 3 to -3. The middle present, day 3, has size 1.2; the outermost have .99,
    // stand .45 further back and are turned by 27 degrees.
    const float side = 3.f - day, size = 1.2f - std::abs(side) * .07f;
    const auto turned = kit.At({side * 1.08f, 0, -std::abs(side) * .15f}, side * 9);
    Present(kit, {}, size, papers[day], day % 2 ? Milk : Paint(0xfff0b0));
  }
}

const Commission banner("treasures/bonus/week", [](Work& work) {
  Painter painter(Width, Height);
  Brush brush(painter, work.Roll);
  NightSky(brush);
  Clouds(brush, 330, 0xffc8dc);
  Kit kit(work.Roll);
  Presents(kit);
  const Shot shot{.Width = Width,
                  .Height = Height,
                  .Eye = {0, 2.2, 11},
                  .Target = {0, 1.3, 0},
                  .FieldOfView = 24};
  painter.Draw(*Portrait(kit, shot), {0, 0, Width, Height});
  // These go on after the presents and so cover their feet; the clouds at 330 lie behind them.
  Clouds(brush, 378, 0xffffff);
  Clouds(brush, 436, 0xffe0ec);
  work.Write("Basics/bonus/week.png", painter.ToTexture()->EncodePng());
});

}  // namespace
}  // namespace Zorvan::Studio
