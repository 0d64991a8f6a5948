/*
 * Frames a painted landscape as the wall photo and adds a sprite object, which
 * RoomPhotoItemController refers to by the name "photo".
 */
#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Draw(Brush& brush) {
  brush.Ground(Linen);
  brush.Fade(14, 14, 172, 240, 0xa8d8f8, 0xffe0e8);
  brush.Dot(140, 58, 18, 0xfff4c0);
  brush.Shape({{14, 254}, {70, 150}, {110, 220}, {136, 184}, {186, 254}}, Teal);
}

// The sprite's x of .25 and y of -.385 are half the frame's .5 by .77, which puts it on a lower
// corner.
const Furniture frame({.Name = "photo",
                       .Build =
                           [](Kit& kit) {
                             Frame(kit, {.5, .77}, Brass, {"photo", 2, 3, Draw});
                           },
                       .Stands = Stands::OnWall,
                       .Life = R"(object photo at=0.25,-0.385,0.04 turn=0,180,0
  SpriteRenderer pixelsPerUnit=1674
RoomPhotoItemController spriteRenderer=photo
)"});

}  // namespace
}  // namespace Zorvan::Studio
