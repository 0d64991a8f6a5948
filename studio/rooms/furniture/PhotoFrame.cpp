#include "studio/rooms/kit/Furniture.h"

namespace Zorvan::Studio {
namespace {

using namespace Joinery;

void Draw(Brush& brush) {
  brush.Ground(Linen);
  brush.Fade(14, 14, 172, 172, 0xa8d8f8, 0xffe0e8);
  brush.Dot(140, 58, 18, 0xfff4c0);
  brush.Shape({{14, 186}, {70, 96}, {110, 156}, {136, 124}, {186, 186}}, Teal);
}

const Furniture frame({.Name = "photo",
  .Build = [](Kit& kit) { Frame(kit, {.6, .6}, Brass, {"photo", 2, 2, Draw}); }, .Stands = Stands::OnWall,
  .Life = R"(object photo at=0.3,-0.3,0.04 turn=0,180,0
  SpriteRenderer pixelsPerUnit=1707
RoomPhotoItemController spriteRenderer=photo
)"});

}  // namespace
}  // namespace Zorvan::Studio
