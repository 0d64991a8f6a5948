/*
 * Makes three skirts in the same order: Garment opens the piece and returns its decal, the pattern
 * is drawn on it, and Skirt sews the shape.
 */
#include "studio/avatar/kit/Garments.h"
#include "studio/avatar/kit/Part.h"

namespace Zorvan::Studio::Tailoring {
namespace {

void Pleated(Tailor& t) {
  Decal& decal = Garment(t, "bottoms_obj", .4, .75);
  PaintPleats(decal, t.Main, 16);
  decal.Fill(Box({-1, .464}, {1, .475}), t.Trim.Faded(.9));
  // Has to match the number given to PaintPleats, or the painted folds miss the sewn ones.
  Skirt(t, t.Main, {.Pleats = 16});
}

void Checked(Tailor& t) {
  Decal& decal = Garment(t, "bottoms_obj", .4, .75);
  for (int i = 0; i < 14; ++i) {
    // Rows climb by .065 from .455, so the first five fall below the garment's upper limit of .75
    // and the rest lie outside it.
    const float x = -.35f + i * .05f, y = .455f + i * .065f;
    decal.Fill(Box({x, 0}, {x + .02f, 1}), Ink.Faded(.3));
    decal.Fill(Box({-1, y}, {1, y + .026f}), Ink.Faded(.3));
    decal.Stroke({{-1, y + .045f}, {1, y + .045f}}, .003, t.Trim);
  }
  Skirt(t, t.Main, {.Pleats = 14});
}

void Dotted(Tailor& t) {
  Decal& decal = Garment(t, "bottoms_obj", .35, .75);
  for (int row = 0; row < 5; ++row) {
    for (int i = 0; i <= 14; ++i) {
      // Odd rows shift by half a step, .025, which sets their dots between those of the row below.
      decal.Fill(Oval({-.35f + (i + row % 2 * .5f) * .05f, .425f + row * .05f}, {.007, .01}),
                 t.Trim);
    }
  }
  // This hem is lower than .4, which is why the garment above starts at .35.
  Skirt(t, t.Main, {.Hem = .39, .Flare = .02});
}

const Part parts[] = {{"bottoms/skirt", Pleated, {0x44548f}},
                      {"bottoms/skirt_check", Checked, {0xc8505a, Gold}},
                      {"bottoms/skirt_dots", Dotted, {0x7cc4a8}}};

}  // namespace
}  // namespace Zorvan::Studio::Tailoring
