// What the guided tour shows on the screen: its title, the rings around what is to be pressed, and
// the page that tells of the newspaper.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"
#include "studio/places/Palette.h"
#include "studio/places/expo/Expo.h"

namespace Zorvan::Studio::Expo {
namespace {

void Save(Work& work, const std::string& path, int width, int height,
          const std::function<void(Brush&)>& draw) {
  Painter painter(width, height);
  Brush brush(painter, work.Roll);
  draw(brush);
  work.Write(path, painter.ToTexture()->EncodePng());
}

// A golden line with a glow on both sides, which fades out at the picture's edge.
void Halo(Brush& brush, float size, float height, float round) {
  constexpr Paint Light = 0xffd860;
  for (int i = 0; i < 12; ++i) {
    const float off = 2 + i;
    brush.Frame(off, off, size - 2 * off, height - 2 * off, Light.Faded(.035f + i * .008f),
                (24 - off) * 2, round - off);
  }
  brush.Frame(20, 20, size - 40, height - 40, 0xffffff, 11, round - 20);
  brush.Frame(22, 22, size - 44, height - 44, Light, 7, round - 22);
}

const Commission rings("expo/rings", [](Work& work) {
  Save(work, "Expo/Mask/Round.png", 236, 236, [](Brush& brush) { Halo(brush, 236, 236, 118); });
  Save(work, "Expo/Mask/Ellipse.png", 356, 312,
       [](Brush& brush) { Halo(brush, 356, 312, 104); });
});

void Title(Brush& brush, const char* name, const char* below) {
  constexpr Paint White = 0xffffff, Navy = 0x24346c;
  constexpr Paint Bands[] = {0xf0605c, 0xffc83c, 0x58b868, 0x38a8d8, 0xa878e0};
  const Vector2 middle{78, 128};
  for (int i = 0; i < 5; ++i) {
    std::vector<Vector2> bow;
    for (float turn = 180; turn <= 360; turn += 6)
      bow.push_back({middle.X + (66 - i * 10) * Cos(turn), middle.Y + (66 - i * 10) * 1.2f * Sin(turn)});
    brush.Line(bow, White, 15);
  }
  for (int i = 0; i < 5; ++i) {
    std::vector<Vector2> bow;
    for (float turn = 180; turn <= 360; turn += 6)
      bow.push_back({middle.X + (66 - i * 10) * Cos(turn), middle.Y + (66 - i * 10) * 1.2f * Sin(turn)});
    brush.Line(bow, Bands[i], 9);
  }
  // A rim keeps the letters readable before any sky.
  for (float turn = 0; turn < 360; turn += 20) {
    brush.Text(name, 322 + 6 * Cos(turn), 80 + 6 * Sin(turn), 74, Navy, 330);
    brush.Text(below, 322 + 4 * Cos(turn), 140 + 4 * Sin(turn), 28, Navy, 330);
  }
  brush.Text(name, 322, 80, 74, White, 330);
  brush.Text(below, 322, 140, 28, 0xffe08c, 330);
}

const Commission title("expo/tour_title", [](Work& work) {
  Save(work, "Expo/WorldName/Zivaz.png", 500, 180,
       [](Brush& brush) { Title(brush, "みなも万博", "ゼンマイ博士のごあんない"); });
  Save(work, "Expo/WorldName/en/Zivaz-en.png", 500, 180,
       [](Brush& brush) { Title(brush, "Minamo Expo", "A tour with Prof. Zenmai"); });
});

const Commission page(
    "expo/report_tip",
    [](Work& work) {
      Save(work, "Tips/tips/expo_report.png", 512, 512, [&](Brush& brush) {
        brush.Fade(0, 0, 512, 512, 0x88dcf4, 0xfff0c8);
        for (int i = 0; i < 40; ++i)
          brush.Star(brush.Roll(0, 512), brush.Roll(0, 512), brush.Roll(5, 14),
                     Paint(0xffffff).Faded(.7f));
        brush.Box(30, 146, 460, 244, Paint(0x24346c).Faded(.25f), 8);
        brush.Canvas.Draw(*Texture::Decode(work.Read("Basics/expo/report.png")), {22, 134, 460, 241});
      });
    },
    {"expo/report"});

}  // namespace
}  // namespace Zorvan::Studio::Expo
