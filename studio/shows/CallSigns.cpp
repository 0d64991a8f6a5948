// What calls upon the audience, and what they answer.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"
#include "studio/kit/Kit.h"
#include "studio/places/Palette.h"

namespace Zorvan::Studio {
namespace {

using namespace Palette;

struct CallSign {
  const char* Name;
  // Ground fills the badge's disc and the ribbon of the answer; Light colours just the badge's
  // outer star.
  Paint Ground, Light;
  // Draws around (x, y), the middle of the badge. It should stay within the inner disc, whose
  // radius is 146; the rocket's flame goes furthest down, to 140.
  void (*Emblem)(Brush& brush, float x, float y);
  // In Japanese and in English: what is asked for, and the answer.
  const char* Texts[2];
  // The index is the language, as in Texts: 0 is Japanese, 1 is English.
  const char* Shouts[2];
};

// y grows downwards, so the flame hangs below. Flame and fins come before the hull, which then
// covers their inner edges.
void RocketSign(Brush& brush, float x, float y) {
  brush.Shape({{x - 26, y + 66}, {x + 26, y + 66}, {x, y + 140}}, 0xffb040);
  brush.Shape({{x - 14, y + 66}, {x + 14, y + 66}, {x, y + 112}}, 0xfff0a0);
  for (const float side : {-1.f, 1.f}) {
    brush.Shape({{x + side * 28, y + 14}, {x + side * 70, y + 78}, {x + side * 28, y + 66}}, Red);
  }
  brush.Oval(x, y, 36, 92, White);
  brush.Dot(x, y - 20, 20, Violet);
  brush.Dot(x, y - 20, 14, 0x7ce4ff);
}

void SignalSign(Brush& brush, float x, float y) {
  constexpr Paint lamps[] = {0x38e8d0, 0xffc040, 0xff5878};
  brush.Box(x - 46, y - 118, 92, 236, 0x1c2450, 46);
  for (int i = 0; i < 3; ++i) {
    // Just the top lamp is lit; the other two keep their colour but darkened, and get no
    // highlight.
    brush.Dot(x, y - 72 + i * 72.f, 31, i == 0 ? lamps[i] : lamps[i].Darker(.35f));
    if (i == 0) brush.Oval(x - 9, y - 84, 10, 6, White.Faded(.7f), -30);
  }
}

void LanternSign(Brush& brush, float x, float y) {
  // The largest disc comes first, with radii 134, 118, 102 and 86. The faint layers add up towards
  // the middle, which makes the glow fall off outwards.
  for (int halo = 4; halo > 0; --halo) brush.Dot(x, y, 70 + halo * 16, Paint(0xffd080).Faded(.14f));
  brush.Oval(x, y, 78, 92, 0xff9a4c);
  for (int rib = -3; rib < 4; ++rib) {
    // The ribs shorten with the square of their distance from the middle, to follow the oval: the
    // middle one is 148 wide, the outermost 148 - 2 * 30.6 = 86.8.
    brush.Line(
        {{x - 74 + rib * rib * 3.4f, y + rib * 22.f}, {x + 74 - rib * rib * 3.4f, y + rib * 22.f}},
        0xffc888, 5);
  }
  for (const float side : {-1.f, 1.f}) brush.Box(x - 34, y + side * 94 - 8, 68, 16, 0x6c2c44, 5);
  brush.Star(x, y, 36, 0xfff4c8);
}

constexpr CallSign Signs[] = {{"rocket",
                               0xff5cb8,
                               0x48d8ff,
                               RocketSign,
                               {"いっしょに数えよう！", "COUNT WITH US!"},
                               {"3・2・1！", "3 · 2 · 1!"}},
                              {"signal",
                               0x1f9ad0,
                               0xffd060,
                               SignalSign,
                               {"合図を送ろう！", "SEND A SIGNAL!"},
                               {"届いた！", "GOT IT!"}},
                              {"lantern",
                               0xf07840,
                               0xfff0a0,
                               LanternSign,
                               {"灯りをかかげて！", "LIGHTS UP!"},
                               {"みんなの灯り！", "CARRY THEM HIGH!"}}};

// The size is the caller's to match: the drawings use fixed coordinates and don't scale. `paint`
// runs before this returns, so callers may capture by reference.
std::string Painted(int width, int height, const std::function<void(Brush&)>& paint) {
  Painter painter(width, height);
  Brush brush(painter);
  paint(brush);
  return painter.ToTexture()->EncodePng();
}

// A hand with a light stick in a ring of light: tap here.
void Button(Brush& brush) {
  // The middle of the 380 pixel picture. The widest halo has a radius of 185 and so leaves 5
  // pixels to the edge.
  constexpr float middle = 190;
  for (int halo = 5; halo > 0; --halo)
    brush.Dot(middle, middle, 150 + halo * 7, Paint(0xff7ac8).Faded(.11f));
  brush.Dot(middle, middle, 150, White);
  brush.Dot(middle, middle, 138, 0xf0508c);
  brush.Dot(middle, middle - 8, 128, 0xff74a8);
  for (int ray = 0; ray < 12; ++ray) {
    // Ray 0 points straight up, as y grows downwards, and the others follow clockwise: ray 3 is
    // (1, 0), to the right.
    const Vector2 way{Sin(ray * 30), -Cos(ray * 30)};
    const Vector2 center{middle, middle};
    brush.Line({center + way * 96, center + way * 118}, Paint(0xffe890), 8);
  }
  // A wide pale line and a narrow bright one on it make the glowing stick. They come before the
  // hand, so that palm and fingers close over the lower end.
  brush.Line({{206, 176}, {238, 92}}, 0xfff8c0, 24);
  brush.Line({{206, 176}, {238, 92}}, 0x7cf0ff, 13);
  brush.Box(142, 172, 92, 78, 0xffe4d0, 30);
  // Steps of 22 with fingers 19 wide leave gaps of 3. They run from x = 144 to 229, inside the
  // palm's 142 to 234.
  for (int finger = 0; finger < 4; ++finger)
    brush.Box(144 + finger * 22.f, 160, 19, 46, 0xffe4d0, 9);
  brush.Box(150, 240, 72, 44, White, 12);
}

// Made for a picture of 460 by 460. Each layer covers the middle of the one before, so the order
// decides which rims stay visible.
void Badge(Brush& brush, const CallSign& sign) {
  constexpr float middle = 230;
  brush.Star(middle, middle, 222, sign.Light.Faded(.85f), 14);
  brush.Star(middle, middle, 198, White, 14);
  brush.Dot(middle, middle, 154, sign.Ground);
  // Smaller and 7 higher than the disc beneath, it leaves a dark rim of 1 pixel at the top and 15
  // at the bottom, which looks like thickness.
  brush.Dot(middle, middle - 7, 146, sign.Ground.Lighter(.16f));
  sign.Emblem(brush, middle, middle);
}

// Made for a picture of 640 by 150: a shadow, a white border and the coloured band. The corner
// radii are half the heights, 56 of 112 and 48 of 96, so the ends are round.
void Ribbon(Brush& brush, const char* text, Paint ground) {
  brush.Box(22, 22, 596, 112, Paint(0x1c1238).Faded(.35f), 56);
  brush.Box(20, 16, 600, 112, White, 56);
  brush.Box(28, 24, 584, 96, ground, 48);
  // Three darker copies, shifted down and to both sides, give the white text an edge that keeps it
  // legible on a light ground.
  for (const Vector2 by : {Vector2{0, 4}, {3, 3}, {-3, 3}}) {
    brush.Text(text, 320 + by.X, 72 + by.Y, 58, ground.Darker(.45f), 530);
  }
  brush.Text(text, 320, 72, 58, White, 530);
}

// Writes 16 pictures: the button, then for each of the three signs a badge and four ribbons.
const Commission signs("shows/signs", [](Work& work) {
  const std::string path = "LanternNight/show/call_";
  work.Write(path + "button.png", Painted(380, 380, Button));
  for (const CallSign& sign : Signs) {
    const std::string own = path + sign.Name;
    work.Write(own + "_shout.png", Painted(460, 460, [&](Brush& brush) { Badge(brush, sign); }));
    for (const int language : {0, 1}) {
      // Japanese has the plain name, as in "call_rocket_text.png", and English the longer one,
      // "call_rocket_text_en.png".
      const std::string ending = language ? "_en.png" : ".png";
      work.Write(own + "_text" + ending, Painted(640, 150, [&](Brush& brush) {
                   Ribbon(brush, sign.Texts[language], 0xe0488c);
                 }));
      work.Write(own + "_shout_text" + ending, Painted(640, 150, [&](Brush& brush) {
                   Ribbon(brush, sign.Shouts[language], sign.Ground);
                 }));
    }
  }
});

}  // namespace
}  // namespace Zorvan::Studio
