/*
 * Registers a flat carpet with a picture of interlocking rings, over which a double border is
 * painted last.
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Waves(Brush& brush) {
  brush.Ground(Linen);
  for (float y = 0; y < 640; y += 20) {
    // Rows at y = 20, 60, 100 start at -30, half a step aside, and each row covers part of the one
    // before.
    for (float x = static_cast<int>(y) % 40 ? -30 : 0; x < 660; x += 60) {
      for (int ring = 0; ring < 6; ++ring)
        brush.Dot(x, y, 33 - ring * 5.2f, ring % 2 ? 0xa8cce4 : 0x7ca4cc);
    }
  }
  brush.Frame(0, 0, 600, 600, Linen, 34);
  brush.Frame(20, 20, 560, 560, 0x6c9cd0, 6);
}

void Build(Kit& kit) {
  kit.Box({}, {2.2, .01, 2.2}, Linen);
  const auto flat = kit.CutTo(3);
  kit.Mat({0, .013, 0}, {2.2, 2.2}, 0xffffff, {"waves", 6, 6, Waves});
}

const Furniture carpet({.Name = "carpet", .Build = Build, .HasShade = false});

}  // namespace
}  // namespace Zorvan::Studio
