// The lanterns of the city, as the stamp card collects them.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

struct Stamp {
  Stamp(const std::string& name, Paint paper, std::function<void(Brush&)> sign,
        std::source_location where = std::source_location::current()) {
    // The treasure is a temporary: its constructor commissions the picture, and no object has to
    // be kept. Handing on `where` gives it the place of the constant, not of this call.
    Treasure(
        "stamp/" + name, [=](Kit& kit) { Trinkets::Lantern(kit, {}, paper, name, sign); },
        {-.1f, .08f, 1}, where);
  }
};

constexpr Paint White = 0xffffff;

// The moon on the fountain.
const Stamp plaza("plaza", 0xff6c58, [](Brush& brush) { brush.Crescent(200, 100, 46, White); });

const Stamp riverside("riverside", 0x38a4ec, [](Brush& brush) {
  for (const float y : {74, 100, 126}) {
    std::vector<Vector2> wave;
    // 48 * 7.5 is a full 360 degrees, so each line shows two waves.
    for (float x = -48; x <= 48; x += 4) wave.push_back({200 + x, y + 8 * Sin(x * 7.5f)});
    brush.Line(wave, White, 11);
  }
});

const Stamp hill("hill", 0x8c6cec, [](Brush& brush) { brush.Star(200, 102, 52, White); });

// Lantern calls its sign without a check, so a blank one still needs a function that does nothing;
// an empty std::function would throw.
const Stamp empty("empty", 0xd8d0e0, [](Brush&) {});

const Commission background("treasures/stamp/background", [](Work& work) {
  constexpr int Size = 600;
  Painter painter(Size, Size);
  Brush brush(painter, work.Roll);
  brush.Fade(0, 0, Size, Size, 0xfffaf0, 0xffe8dc);
  for (int i = 0; i < 40; ++i)
    brush.Star(brush.Roll(20, 580), brush.Roll(90, 420), brush.Roll(3, 7),
               Paint(0xffd890).Faded(.5f), 4);
  for (int i = 0; i < 3; ++i) {
    const Paint row = Paint(0xf4c8d4).Mixed(0xc8b4ec, i * .5f);
    for (float x = -20; x < Size; x += 54) {
      const float height = brush.Roll(30, 90) + (2 - i) * 34;
      // The back row is drawn first and its range lies 68 above that of the front row, so it looks
      // out over the others. The extra 9 push the rounded lower corners below the picture.
      brush.Box(x, Size - height, 52, height + 9, row, 5);
      // The test of i leaves the back row without windows; in the other rows about a third stay
      // dark.
      for (float y = Size - height + 12; i > 0 && y < Size - 12; y += 20) {
        for (const float window : {10, 30}) {
          if (!brush.Roll.OneIn(3)) brush.Box(x + window, y, 11, 11, Paint(0xfff0b8).Faded(.9f), 2);
        }
      }
    }
  }
  // The wire is highest at x 0, 300 and 600, where the sine is zero, and sags to y 52 midway. The
  // lanterns ask the same function for their tops, so they stay on the wire if its shape changes.
  const auto line = [](float x) { return Vector2{x, 16 + 36 * std::abs(Sin(x * .6f))}; };
  std::vector<Vector2> wire;
  for (float x = 0; x <= Size; x += 20) wire.push_back(line(x));
  brush.Line(wire, Trinkets::Ink, 3);
  constexpr Paint papers[] = {0xff7860, 0xffc850, 0x48b0f0, 0xa080f0};
  for (int i = 0; i < 8; ++i) {
    const Vector2 top = line(37.5f + i * 75);
    brush.Oval(top.X, top.Y + 24, 19, 18, papers[i % 4]);
    brush.Oval(top.X - 6, top.Y + 20, 5, 9, Paint(White).Faded(.4f));
    for (const float y : {5, 40}) brush.Box(top.X - 8, top.Y + y, 16, 4, Trinkets::Ink, 2);
  }
  work.Write("Basics/stamp/background.png", painter.ToTexture()->EncodePng());
});

}  // namespace
}  // namespace Zorvan::Studio
