#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"

namespace Zorvan::Studio {
namespace {

std::string Caption(std::string_view text) {
  Painter painter(300, 76);
  Brush brush(painter);
  brush.Box(0, 0, 300, 76, 0xff6f91, 38);
  brush.Text(text, 150, 38, 40, 0xffffff, 250);
  return painter.ToTexture()->EncodePng();
}

// Under the button with which a sequential emote goes on.
const Commission captions("emote/captions", [](Work& work) {
  work.Write("Avatar/emote/caption_pull.png", Caption("ひっぱる！"));
  work.Write("Avatar/emote/caption_pull_en.png", Caption("Pull!"));
});

}  // namespace
}  // namespace Zorvan::Studio
