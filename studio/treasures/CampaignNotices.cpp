// The notices of the campaign for those who link their account: what it gives, and that it has
// come.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "engine/render/Still.h"
#include "studio/frame/Work.h"
#include "studio/treasures/Treasure.h"
#include "studio/treasures/Trinkets.h"

namespace Zorvan::Studio {
namespace {

using namespace Trinkets;

constexpr int Width = 800, Height = 920;

// Holds bare pointers and owns no text; the literals passed in last as long as the program.
struct Words {
  const char *Heading, *Line, *Foot;
};

void Confetti(Brush& brush) {
  constexpr Paint papers[] = {Pink, Sun, Sky, Violet, Leaf, Orange};
  for (int i = 0; i < 60; ++i) {
    const float x = brush.Roll(20, Width - 20), y = brush.Roll(20, Height - 20);
    // Two of three pieces are white stars, 40 in all, and the other 20 are coloured ovals.
    if (i % 3) {
      brush.Star(x, y, brush.Roll(6, 15), Paint(0xffffff).Faded(brush.Roll(.35f, .9f)), 4);
    } else {
      brush.Oval(x, y, 9, 5, papers[i % 6], brush.Roll(0, 180));
    }
  }
}

// Two rings of a chain, and what comes of joining them.
void LinkAndPresent(Kit& kit) {
  Present(kit, {0, -.95f, 0}, 1.25f, Violet, Sun);
  // Sweeps a closed ellipse, .8 long and .54 high, since t = 0 and t = 1 give the same point.
  const auto ring = [&kit](Vector3 center, float turn, Paint paint) {
    const auto place = kit.At(center, turn, 0, 24);
    kit.Sweep(
        [](float t) {
          return Vector3{Sin(t * 360) * .4f, Cos(t * 360) * .27f, 0};
        },
        .085f, paint, 40, 12);
  };
  // The centres are .54 apart, less than a ring's length, and the two are turned opposite ways, so
  // that they pass through each other and do not lie flat in one plane.
  ring({-.27f, 1.05f, .1f}, 18, Pink);
  ring({.27f, 1.17f, .1f}, -24, Sky);
}

void ThreePresents(Kit& kit) {
  Present(kit, {-.95f, -.9f, -.3f}, .85f, Sky, Milk);
  Present(kit, {.95f, -.9f, -.3f}, .85f, Pink, Milk);
  // The largest one stands half a unit in front of the other two and overlaps them.
  Present(kit, {0, -.95f, .2f}, 1.1f, Violet, Sun);
  // Comes after the presents, which would otherwise be tilted as well.
  const auto nodding = kit.At({0, 1.1f, 0}, 0, 0, -8);
  Face(kit, {}, .52f, Sun);
}

// Paints one notice from back to front: the sky, confetti, a glow, the scene that `build` sets up,
// and the words on top. The name becomes the file's name, so two notices must not share one.
void PaintNotice(Work& work, const std::string& name, const Words& words, void (*build)(Kit&),
                 Paint top, Paint bottom) {
  Painter painter(Width, Height);
  Brush brush(painter, work.Roll);
  brush.Fade(0, 0, Width, Height, top, bottom);
  Confetti(brush);
  brush.Canvas.Shadow({200, 330, 400, 400}, Paint(0xfff4c8).Faded(.8f).Tint, 140, 200);
  Kit kit(work.Roll);
  build(kit);
  // The scene is rendered at the size at which it is drawn, 800 by 560, and so is not scaled.
  // Placed at 240, it leaves the top to the heading and ends at 800, where the box for the foot
  // begins.
  const Shot shot{.Width = Width,
                  .Height = 560,
                  .Eye = {-.9f, 1.1f, 9},
                  .Target = {0, .25f, 0},
                  .FieldOfView = 24};
  painter.Draw(*Portrait(kit, shot), {0, 240, Width, 560});
  brush.Text(words.Heading, Width / 2, 110, 74, 0xffffff, Width - 90);
  brush.Text(words.Line, Width / 2, 200, 50, 0xfff0b0, Width - 90);
  // A corner of 42 is half the height of 84 and gives round ends; the text's 842 is the middle of
  // the box.
  brush.Box(50, 800, Width - 100, 84, Paint(0xffffff).Faded(.92f), 42);
  brush.Text(words.Foot, Width / 2, 842, 36, Ink, Width - 160);
  work.Write("Basics/campaign/" + name + ".png", painter.ToTexture()->EncodePng());
}

// Each notice is painted in two languages with the same scene and colours, so a change to one of a
// pair belongs in the other too.
const Commission notices("treasures/campaign", [](Work& work) {
  constexpr Paint dusk = 0x5a58cc, blush = 0xff9cc0, sea = 0x2f9bd0, mint = 0x8ce4c8;
  PaintNotice(work, "notice",
              {"アカウント連携で", "プレゼント！", "VU RAをつなぐと、街から贈りものが届きます"},
              LinkAndPresent, dusk, blush);
  PaintNotice(work, "notice_en",
              {"Link your account", "and get a present!",
               "Tick “VU RA” on the page, and the city has a gift"},
              LinkAndPresent, dusk, blush);
  PaintNotice(work, "check",
              {"連携ありがとう！", "贈りものが届きました", "アイテムBOXで受け取ってください"},
              ThreePresents, sea, mint);
  PaintNotice(work, "check_en",
              {"Thank you for linking!", "Your presents are here", "Receive them in your item box"},
              ThreePresents, sea, mint);
});

}  // namespace
}  // namespace Zorvan::Studio
