/*
 * Frames a star chart as a wall poster, painting a title first and then the shared
 * Signs::StarChart picture.
 */
#include "engine/graphics/Painter.h"
#include "studio/places/pictures/Signs.h"
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Draw(Brush& brush) {
  brush.Ground(0x302c70);
  brush.Text("HOSHIMI", 200, 448, 52, 0xffe9a8);
  // Shifting and shrinking come after the title, so they affect only the chart and leave room for
  // the text below.
  brush.Canvas.Translate({30, 36});
  brush.Canvas.Scale({.85, .85});
  Signs::StarChart().Draw(brush);
}

const Furniture poster({.Name = "poster",
                        .Build =
                            [](Kit& kit) {
                              Frame(kit, {.6, .75}, Oak, {"poster", 4, 5, Draw});
                            },
                        .Stands = Stands::OnWall});

}  // namespace
}  // namespace Zorvan::Studio
