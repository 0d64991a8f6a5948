// What the city's displays and signboards show.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"

namespace Zorvan::Studio {
namespace {

constexpr int White = 0xffffff, Gold = 0xffe08a;

// Makes the canvas, lets the callback paint on it and then encodes it, so the brush is valid only
// during the call.
void Draw(Work& work, const std::string& name, int width, int height,
          const std::function<void(Brush&)>& draw) {
  Painter painter(width, height);
  Brush brush(painter);
  draw(brush);
  work.Write("Street/street/" + name + ".png", painter.ToTexture()->EncodePng());
}

// Has to come first in a picture, as the fade covers the full area. The centres roll over the full
// size, so some stars may be cut by the edge.
void StarrySky(Brush& brush, float width, float height, Paint top, Paint bottom) {
  brush.Fade(0, 0, width, height, top, bottom);
  for (int i = 0; i < 40; ++i) {
    brush.Star(brush.Roll(0, width), brush.Roll(0, height), brush.Roll(4, 12),
               Paint(White).Faded(.28f));
  }
}

void Poster(Work& work, const std::string& name, const char* title, const char* line,
            const char* tap, Paint top, Paint bottom) {
  Draw(work, name, 768, 432, [&](Brush& brush) {
    StarrySky(brush, 768, 432, top, bottom);
    brush.Crescent(384, 78, 44, Gold);
    brush.Text(title, 384, 182, 76, White, 690);
    brush.Text(line, 384, 262, 32, White, 690);
    // The button's middle is 244 + 280 / 2 = 384 and 322 + 64 / 2 = 354, where its text goes. The
    // text takes the sky's top colour, so it follows the poster's tone.
    brush.Box(244, 322, 280, 64, White, 32);
    brush.Text(tap, 384, 354, 28, top, 240);
  });
}

void Vacancy(Work& work, const std::string& name, const char* title, const char* line) {
  Draw(work, name, 360, 520, [&](Brush& brush) {
    StarrySky(brush, 360, 520, 0x3c2c9c, 0xf078a8);
    brush.Dot(180, 180, 96, Paint(White).Faded(.18f));
    brush.Star(180, 184, 76, Gold);
    brush.Text(title, 180, 346, 40, White, 320);
    brush.Text(line, 180, 404, 22, White, 320);
  });
}

// The posters and vacancies come in pairs, plain and _en; a poster's colours are repeated by hand
// in both calls.
const Commission pictures("things/display_pictures", [](Work& work) {
  Poster(work, "guide", "街のあるきかた", "はじめての方へ・よくあるご質問", "タップしてひらく",
         0x2878d8, 0x50d0c8);
  Poster(work, "guide_en", "City guide", "New here? Questions and answers", "Tap to open", 0x2878d8,
         0x50d0c8);
  Poster(work, "manners", "みんなのやくそく", "気持ちよく過ごすために", "タップしてひらく",
         0xd84878, 0xffa860);
  Poster(work, "manners_en", "Be kind", "The rules of this city", "Tap to open", 0xd84878,
         0xffa860);
  Vacancy(work, "performers", "おすすめライバー", "つぎの主役をまっています");
  Vacancy(work, "performers_en", "Our performers", "Waiting for the next star");
  Draw(work, "performer_card", 360, 520, [](Brush& brush) {
    StarrySky(brush, 360, 520, 0x5c44cc, 0x241c60);
    // Centred across the card: 72 + 216 + 72 = 360.
    brush.Box(72, 56, 216, 216, White, 10);
  });
  Draw(work, "performer_icon", 200, 200, [](Brush& brush) {
    brush.Fade(0, 0, 200, 200, 0xe4dcff, 0xffdcec);
    brush.Dot(100, 80, 40, 0x9c88e8);
    // Its middle is at y = 196 of 200, so the picture's edge cuts it to a pair of shoulders.
    brush.Oval(100, 196, 72, 66, 0x9c88e8);
  });
  Draw(work, "live_mark", 192, 80, [](Brush& brush) {
    brush.Box(0, 0, 192, 80, 0xf03c64, 40);
    brush.Text("LIVE", 96, 40, 48, White);
  });
});

}  // namespace
}  // namespace Zorvan::Studio
