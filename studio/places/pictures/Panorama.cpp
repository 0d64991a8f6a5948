/*
 * Paints an 800 by 400 evening view from back to front: sky, stars and moon, then the wheel, then
 * two rows of houses. The farther row is lighter and reaches higher, and the nearer, darker one
 * covers its foot.
 */
#include "studio/places/pictures/Panorama.h"

#include "studio/kit/Kit.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio {

using namespace Palette;

namespace {

void Wheel(Brush& brush, Vector2 hub) {
  brush.Line({hub + Vector2{-50, 190}, hub, hub + Vector2{50, 190}}, 0xe8d8f8, 5);
  brush.Ring(hub.X, hub.Y, 108, 0xff88b8, 4);
  brush.Ring(hub.X, hub.Y, 68, 0x78e0ff, 3);
  for (int i = 0; i < 16; ++i) {
    const Vector2 cabin = hub + Vector2{Sin(i * 22.5f), Cos(i * 22.5f)} * 108;
    brush.Line({hub, cabin}, Cream, 1.5f);
    brush.Dot(cabin.X, cabin.Y, 9, Candy(i).Lighter(.2f));
  }
  brush.Dot(hub.X, hub.Y, 13, Cream);
}

void Roofline(Brush& brush, float lowest, float highest, Paint wall) {
  for (float x = -10, width = 0; x < 810; x += width + 2) {
    width = brush.Roll(32, 58);
    // A smaller y is higher up. Tops sink by up to 60 around x 380 and not at all from 180 away,
    // which leaves the wheel in view.
    const float top = brush.Roll(highest, lowest) + std::max(0.f, 60 - std::abs(x - 380) / 3);
    brush.Box(x, top, width, 300, wall);
    for (float y = top + 8; y < 400; y += 14) {
      for (float at = x + 6; at < x + width - 10; at += 12) {
        if (brush.Roll.OneIn(2)) brush.Box(at, y, 7, 7, 0xffe0a0);
      }
    }
  }
}

}  // namespace

Picture Panorama() {
  return {"panorama", 8, 4, [](Brush& brush) {
            // This fade ends at 171 and the next starts at 170 in the same colour, so no seam
            // shows between them.
            brush.Fade(-10, -10, 820, 181, 0x3c34a0, 0xa868d0);
            brush.Fade(-10, 170, 820, 240, 0xa868d0, 0xffd0a0);
            for (int i = 0; i < 60; ++i)
              brush.Star(brush.Roll(0, 800), i * 3, brush.Roll(2, 6), Cream, 4);
            brush.Crescent(640, 80, 40, 0xffe27a);
            Wheel(brush, {400, 190});
            Roofline(brush, 270, 190, 0x8c6cc0);
            Roofline(brush, 335, 280, 0x54449c);
          }};
}

}  // namespace Zorvan::Studio
