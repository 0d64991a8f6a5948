// What a sleeper says on waking up stands on this.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"

namespace Zorvan::Studio {
namespace {

const Commission balloon("zombies/balloon", [](Work& work) {
  constexpr Paint Plum = 0x6a3f9a, Rim = 0xffb45c;
  Painter painter(512, 224);
  Brush brush(painter);
  const auto bubble = [&](float rim, Paint paint) {
    // The rim widens box, corners and tail alike: at 7 the box ends at x 507 and the tail at y
    // 219, still inside the canvas.
    brush.Box(12 - rim, 12 - rim, 488 + 2 * rim, 164 + 2 * rim, paint, 70 + rim);
    brush.Shape({{222 - rim, 172}, {290 + rim, 172}, {246, 212 + rim}}, paint);
  };
  // The wide shape goes first, and the plum one then covers all but a border of 7.
  bubble(7, Rim);
  bubble(0, Plum);
  brush.Crescent(56, 52, 20, Rim.Faded(.8f));
  brush.Star(458, 134, 15, Rim.Faded(.8f));
  work.Write("Halloween/Ingame/Zombie/balloon.png", painter.ToTexture()->EncodePng());
});

}  // namespace
}  // namespace Zorvan::Studio
