// The bubble around the picture of a gift that somebody gives.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"

namespace Zorvan::Studio {
namespace {

const Commission frame("effects/gift", [](Work& work) {
  Painter painter(256, 256);
  painter.Fill({20, 14, 216, 216}, Color::Rgb(0xff7aa8), 64);
  painter.Fill({30, 24, 196, 196}, Color::White(), 54);
  work.Write("Basics/gift/frame.png", painter.ToTexture()->EncodePng());
});

}  // namespace
}  // namespace Zorvan::Studio
