// What is seen over a sleeper's head.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/math/Math.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"

namespace Zorvan::Studio {
namespace {

constexpr Paint Plum = 0x6a3f9a, Rim = 0xffb45c;

// A letter that can be read from afar.
std::string Letter(const char* text, Paint paint) {
  Painter painter(128, 128);
  Brush brush(painter);
  // Twelve copies, 30 degrees apart on a circle of radius 7, make an outline about 7 wide.
  // std::cos takes radians, so the step is Pi / 6.
  for (int i = 0; i < 12; ++i) {
    const float angle = i * Math::Pi / 6;
    brush.Text(text, 64 + 7 * std::cos(angle), 64 + 7 * std::sin(angle), 104, Plum);
  }
  // Goes last, or the copies would cover it.
  brush.Text(text, 64, 64, 104, paint);
  return painter.ToTexture()->EncodePng();
}

const Commission signs("zombies/signs", [](Work& work) {
  Painter painter(512, 224);
  Brush brush(painter);
  const auto bubble = [&](float rim, Paint paint) {
    brush.Box(12 - rim, 12 - rim, 488 + 2 * rim, 164 + 2 * rim, paint, 70 + rim);
    brush.Shape({{222 - rim, 172}, {290 + rim, 172}, {246, 212 + rim}}, paint);
  };
  // The shape in the rim's colour is 7 larger all round and has to be drawn before the plum one,
  // which leaves just its border in sight.
  bubble(7, Rim);
  bubble(0, Plum);
  brush.Crescent(56, 52, 20, Rim.Faded(.8f));
  brush.Star(458, 134, 15, Rim.Faded(.8f));
  work.Write("Halloween/Ingame/Zombie/balloon.png", painter.ToTexture()->EncodePng());
  work.Write("Halloween/Ingame/Zombie/snore.png", Letter("Z", 0xd8ecff));
  work.Write("Halloween/Ingame/Zombie/notice.png", Letter("!", 0xffd23c));
});

}  // namespace
}  // namespace Zorvan::Studio
