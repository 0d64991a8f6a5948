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

// Paints the tour's pictures and writes them as PNG files: two rings, a title in two languages and
// a page with a newspaper. Each commission gives Save a path, a size and a drawing function. Save
// owns the painter for one picture, runs the function at once and encodes the result, so a drawing
// function may hold references to its caller's variables. The brush draws its random numbers from
// the work's Roll.
void Save(Work& work, const std::string& path, int width, int height,
          const std::function<void(Brush&)>& draw) {
  Painter painter(width, height);
  Brush brush(painter, work.Roll);
  draw(brush);
  work.Write(path, painter.ToTexture()->EncodePng());
}

// A golden line that glows on both sides; the picture ends where the glow does.
void Halo(Brush& brush, float width, float height, float round) {
  constexpr Paint Light = 0xffd860;
  constexpr float Edge = 24;
  // A thicker line grows outward by half its thickness, and its corner radius grows with it. At 44
  // the frame starts at 24 - 22 = 2, just inside the picture; anything above 48 would be cut off.
  const auto line = [&](Paint paint, float thick) {
    brush.Frame(Edge - thick / 2, Edge - thick / 2, width - 2 * Edge + thick,
                height - 2 * Edge + thick, paint, thick, round - Edge + thick / 2);
  };
  // Nine faint lines, from 44 down to 12, lie over one another, so the glow is strongest near the
  // middle and fades outward.
  for (float thick = 44; thick > 10; thick -= 4) line(Light.Faded(.07f), thick);
  // White at 11 under gold at 7 leaves a bright rim of 2 on both sides.
  line(0xffffff, 11);
  line(Light, 7);
}

const Commission rings("expo/rings", [](Work& work) {
  // The radius is half the height. That makes a circle here, and leaves straight pieces of 356 -
  // 312 = 44 above and below in the next one.
  Save(work, "Expo/Mask/Round.png", 236, 236, [](Brush& brush) { Halo(brush, 236, 236, 118); });
  Save(work, "Expo/Mask/Ellipse.png", 356, 312, [](Brush& brush) { Halo(brush, 356, 312, 156); });
});

void Title(Brush& brush, const char* name, const char* below) {
  constexpr Paint White = 0xffffff, Navy = 0x24346c;
  constexpr Paint Bands[] = {0xf0605c, 0xffc83c, 0x58b868, 0x38a8d8, 0xa878e0};
  const Vector2 middle{78, 128};
  // The white lines are 15 wide and 10 apart, so they merge into one backing. They need a loop of
  // their own: drawn between the bands, each would cover the inner edge of the band before it.
  for (int i = 0; i < 5; ++i) {
    std::vector<Vector2> bow;
    // From 180 to 360 the sine is negative, which is the upper half, as y grows downward.
    for (float turn = 180; turn <= 360; turn += 6)
      bow.push_back(
          {middle.X + (66 - i * 10) * Cos(turn), middle.Y + (66 - i * 10) * 1.2f * Sin(turn)});
    brush.Line(bow, White, 15);
  }
  for (int i = 0; i < 5; ++i) {
    std::vector<Vector2> bow;
    for (float turn = 180; turn <= 360; turn += 6)
      bow.push_back(
          {middle.X + (66 - i * 10) * Cos(turn), middle.Y + (66 - i * 10) * 1.2f * Sin(turn)});
    brush.Line(bow, Bands[i], 9);
  }
  // A rim keeps the letters readable before any sky.
  for (float turn = 0; turn < 360; turn += 20) {
    // Eighteen copies on a small circle make the rim, so they must come before the bright letters
    // that cover their middle.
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

const Commission page("expo/report_tip",
                      [](Work& work) {
                        Save(work, "Tips/tips/expo_report.png", 512, 512, [&](Brush& brush) {
                          brush.Fade(0, 0, 512, 512, 0x88dcf4, 0xfff0c8);
                          for (int i = 0; i < 40; ++i)
                            brush.Star(brush.Roll(0, 512), brush.Roll(0, 512), brush.Roll(5, 14),
                                       Paint(0xffffff).Faded(.7f));
                          // A shadow, 8 to the right of the newspaper and 12 below it. It is drawn
                          // after the stars and before the picture that lies on it.
                          brush.Box(30, 146, 460, 244, Paint(0x24346c).Faded(.25f), 8);
                          brush.Canvas.Draw(*Texture::Decode(work.Read("Basics/expo/report.png")),
                                            {22, 134, 460, 241});
                        });
                      },
                      {"expo/report"});

}  // namespace
}  // namespace Zorvan::Studio::Expo
