/*
 * Models an upright piano with keyboard, pedals and a tilted music stand whose sheet is painted by
 * code.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Build(Kit& kit) {
  const Paint lacquer = 0x7c4c40;
  kit.Box({0, 0, -.12}, {1.36, 1.12, .34}, lacquer, .02f);
  kit.Box({0, 1.11, -.11}, {1.42, .04, .39}, lacquer.Lighter(.1f), .015f);
  kit.Box({0, .56, .15}, {1.36, .09, .3}, lacquer, .015f);
  for (const float x : {-.64f, .64f}) {
    kit.Box({x, .56, .15}, {.08, .17, .3}, lacquer, .025f);
    kit.Lathe({x, 0, .24}, {{.035, 0}, {.022, .1}, {.038, .56}}, lacquer, 8);
  }
  for (const float x : {-.09f, 0.f, .09f}) kit.Egg({x, .05, .1}, {.022, .012, .07}, Brass);
  // White keys run from x = .57 down to about -.57, which is left to right for someone facing the
  // piano.
  for (int key = 0; key < 28; ++key) {
    const float x = .57f - key * .0422f;
    kit.Box({x, .65, .2}, {.039, .025, .18}, Linen);
    // Black keys sit half a step past their white key; skipping 2 and 6 in each group of seven
    // leaves the gaps after E and B when key 0 is C.
    if (key % 7 != 2 && key % 7 != 6) kit.Box({x - .021f, .67, .16}, {.022, .02, .1}, Navy);
  }
  const auto stand = kit.At({0, .76, .1}, 0, -10);
  kit.Box({0, -.02, 0}, {.6, .02, .07}, lacquer.Lighter(.1f));
  kit.Panel({}, {.42, .28}, Linen, {"notes", 3, 2, [](Brush& brush) {
                                      brush.Ground(0xffffff);
                                      for (float line = 0; line < 15; ++line) {
                                        const float y = 26 + line * 7 + std::floor(line / 5) * 24;
                                        brush.Box(14, y, 272, 1.2f, Steel.Darker(.5f));
                                        for (int note = 0; note < 3; ++note)
                                          brush.Oval(brush.Roll(24, 280), y, 5, 3.6f, Navy, -20);
                                      }
                                    }});
}

const Furniture piano({.Name = "piano",
                       .Build = Build,
                       .Top = BoxOn({0, 1.13, -.11}, {1.36, .02, .36})});

}  // namespace
}  // namespace Zorvan::Studio
