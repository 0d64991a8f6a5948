// The signs of the spots on the maps: a white symbol on a coloured disc.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"
#include "studio/kit/Kit.h"

namespace Zorvan::Studio {
namespace {

// Paints 18 icons of 128 by 128 pixels from the table Signs. For each entry the commission at the
// end lays down a darker disc, a white one and the coloured one, then calls the entry's function
// to draw on top, and writes a PNG. The drawing functions share fixed pixel coordinates, with y
// growing downwards. Holes in a symbol are painted in the disc's colour, which the functions
// repeat as a literal because they get only the brush.
constexpr int Pixels = 128;
constexpr float Middle = Pixels / 2.f;
constexpr Paint Symbol = 0xffffff;

void Drop(Brush& brush) {
  brush.Dot(Middle, 72, 20, Symbol);
  // The lower corners are 19.7 from the dot's middle, just inside its radius of 20, so they do not
  // stick out of the curve.
  brush.Shape({{Middle, 30}, {81, 62}, {47, 62}}, Symbol);
}

void Note(Brush& brush) {
  brush.Oval(54, 82, 14, 11, Symbol, -20);
  brush.Line({{64, 80}, {64, 36}, {84, 48}}, Symbol, 7);
}

void Tower(Brush& brush) {
  brush.Shape({{Middle, 44}, {80, 96}, {48, 96}}, Symbol);
  brush.Dot(Middle, 46, 7, Symbol);
  brush.Ring(Middle, 46, 17, Symbol, 4);
}

void Cabin(Brush& brush) {
  brush.Line({{34, 44}, {94, 34}}, Symbol, 5);
  brush.Line({{Middle, 40}, {Middle, 58}}, Symbol, 5);
  brush.Frame(45, 58, 38, 32, Symbol, 6, 8);
  brush.Box(45, 74, 38, 16, Symbol, 6);
}

void Canvas(Brush& brush) {
  brush.Frame(34, 40, 60, 48, Symbol, 7, 4);
  brush.Shape({{42, 80}, {58, 58}, {68, 70}, {76, 62}, {86, 80}}, Symbol);
  brush.Dot(74, 54, 5, Symbol);
}

void Wave(Brush& brush) {
  for (const float y : {50, 66, 82}) {
    std::vector<Vector2> line;
    // At 11 degrees per pixel a wave is about 33 pixels long, so nearly two fit between 32 and 96.
    for (float x = 32; x <= 96; x += 4) line.push_back({x, y + 6 * Sin(x * 11)});
    brush.Line(line, Symbol, 7);
  }
}

void Cloud(Brush& brush) {
  brush.Box(34, 62, 60, 22, Symbol, 11);
  brush.Dot(52, 62, 15, Symbol);
  brush.Dot(74, 58, 19, Symbol);
}

void Train(Brush& brush) {
  brush.Box(42, 34, 44, 50, Symbol, 14);
  // The windows have the disc's colour from Signs; change both together.
  for (const float x : {48, 67}) brush.Box(x, 44, 13, 14, 0x1c8c74, 4);
  brush.Line({{50, 84}, {40, 96}}, Symbol, 6);
  brush.Line({{78, 84}, {88, 96}}, Symbol, 6);
}

void Shell(Brush& brush) {
  for (int i = 0; i < 7; ++i) {
    // Runs from 200 to about 340, evenly around 270, which points up because y grows downwards.
    const float turn = 200 + i * 23.3f;
    brush.Line({{Middle, 88}, {Middle + 40 * Cos(turn), 84 + 44 * Sin(turn)}}, Symbol, 8);
  }
}

void Gear(Brush& brush) {
  // Half a turn is enough, as each bar crosses the middle and makes two teeth: four bars, eight
  // teeth.
  for (float turn = 0; turn < 180; turn += 45)
    brush.Line({{Middle - 34 * Cos(turn), Middle - 34 * Sin(turn)}, {Middle + 34 * Cos(turn), Middle + 34 * Sin(turn)}}, Symbol, 13);
  brush.Dot(Middle, Middle, 25, Symbol);
  brush.Dot(Middle, Middle, 10, 0x8c5cb8);
}

void Sunrise(Brush& brush) {
  brush.Dot(Middle, 62, 18, Symbol);
  for (float turn = 180; turn <= 360; turn += 30)
    brush.Line({{Middle + 24 * Cos(turn), 62 + 24 * Sin(turn)}, {Middle + 33 * Cos(turn), 62 + 33 * Sin(turn)}}, Symbol, 6);
  // Hides the sun from y 66 down, so it must come after the sun and before the wave. The level
  // rays end at 65 and stay whole.
  brush.Box(34, 66, 60, 30, 0xf0605c);
  std::vector<Vector2> line;
  for (float x = 34; x <= 94; x += 4) line.push_back({x, 76 + 5 * Sin(x * 12)});
  brush.Line(line, Symbol, 8);
}

void Lantern(Brush& brush) {
  for (const float y : {34, 84}) brush.Box(52, y, 24, 7, Symbol, 2);
  brush.Oval(Middle, 62, 27, 21, Symbol, 0);
  brush.Line({{Middle, 90}, {Middle, 100}}, Symbol, 6);
}

void Screen(Brush& brush) {
  brush.Box(30, 40, 68, 46, Symbol, 8);
  brush.Shape({{56, 51}, {56, 75}, {77, 63}}, 0x6858c8);
}

void Heart(Brush& brush) {
  for (const float x : {52, 76}) brush.Dot(x, 55, 15, Symbol);
  // The upper corners lie 14.8 from the middles of the lobes, inside their radius of 15, so the
  // outline shows no step.
  brush.Shape({{39.5f, 63}, {88.5f, 63}, {Middle, 93}}, Symbol);
  brush.Box(52, 50, 24, 14, Symbol);
}

void Pumpkin(Brush& brush) {
  for (const float x : {42, 86, 53, 75, 64}) brush.Oval(x, 68, 16, 24, Symbol, 0);
  brush.Line({{Middle, 46}, {70, 32}}, Symbol, 7);
  for (const float side : {-1, 1}) {
    brush.Shape({{Middle + side * 22, 64}, {Middle + side * 6, 64}, {Middle + side * 14, 52}}, 0xf08020);
  }
  brush.Shape({{44, 72}, {84, 72}, {Middle, 86}}, 0xf08020);
}

struct Sign {
  const char* Path;
  Paint Disc;
  // A plain function pointer, so the lambdas in the table cannot capture; Middle and Symbol are
  // namespace constants and need no capture.
  void (*Draw)(Brush&);
};

const Sign Signs[] = {
    {"Maps/map/icon_fountain.png", 0x2ca0e8, Drop},
    {"Maps/map/icon_song.png", 0xe858a8, Note},
    {"Maps/map/icon_plant.png", 0x20a880,
     [](Brush& brush) { brush.Crescent(Middle, Middle, 30, Symbol); }},
    {"Maps/map/icon_tower.png", 0xe85848, Tower},
    {"Maps/map/icon_ropeway.png", 0x4850b8, Cabin},
    {"Maps/map/icon_picture.png", 0x3c78b0, Canvas},
    {"Maps/map/icon_lantern.png", 0xe88830, Lantern},
    {"Maps/map/icon_film.png", 0x6858c8, Screen},
    {"Maps/map/icon_heart.png", 0xe85888, Heart},
    {"Maps/map/icon_expo.png", 0xf0605c, Sunrise},
    {"Maps/map/icon_wave.png", 0x2490d8, Wave},
    {"Maps/map/icon_cloud.png", 0xf09848, Cloud},
    {"Maps/map/icon_train.png", 0x1c8c74, Train},
    {"Maps/map/icon_shell.png", 0xd860a8, Shell},
    {"Maps/map/icon_gear.png", 0x8c5cb8, Gear},
    {"Maps/map/icon_pumpkin.png", 0xf08020, Pumpkin},
    {"Maps/map/icon_riddle.png", 0x7c6cf0,
     [](Brush& brush) { brush.Text("？", Middle, Middle, 84, Symbol); }},
    {"Maps/map/icon_star.png", 0xf0a828,
     [](Brush& brush) { brush.Star(Middle, Middle, 34, Symbol); }},
};

const Commission icons("maps/icons", [](Work& work) {
  for (const Sign& sign : Signs) {
    Painter painter(Pixels, Pixels);
    Brush brush(painter);
    // Three pixels lower, so only its lower edge shows; 64 + 3 + 60 = 127 still fits the picture.
    brush.Dot(Middle, Middle + 3, 60, sign.Disc.Darker(.4f));
    brush.Dot(Middle, Middle, 60, Symbol);
    // Leaves a white rim 8 wide. The symbols are white too and would merge with it beyond 52 from
    // the middle.
    brush.Dot(Middle, Middle, 52, sign.Disc);
    sign.Draw(brush);
    work.Write(sign.Path, painter.ToTexture()->EncodePng());
  }
});

}  // namespace
}  // namespace Zorvan::Studio
