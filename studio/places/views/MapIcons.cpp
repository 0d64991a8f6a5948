// The signs of the spots on the maps: a white symbol on a coloured disc.
#include "engine/graphics/Painter.h"
#include "engine/graphics/Texture.h"
#include "studio/frame/Work.h"
#include "studio/kit/Brush.h"

namespace Zorvan::Studio {
namespace {

constexpr int Pixels = 128;
constexpr float Middle = Pixels / 2.f;
constexpr Paint Symbol = 0xffffff;

void Drop(Brush& brush) {
  brush.Dot(Middle, 72, 20, Symbol);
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

struct Sign {
  const char* Path;
  Paint Disc;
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
    {"Maps/map/icon_star.png", 0xf0a828,
     [](Brush& brush) { brush.Star(Middle, Middle, 34, Symbol); }},
};

const Commission icons("maps/icons", [](Work& work) {
  for (const Sign& sign : Signs) {
    Painter painter(Pixels, Pixels);
    Brush brush(painter);
    brush.Dot(Middle, Middle + 3, 60, sign.Disc.Darker(.4f));
    brush.Dot(Middle, Middle, 60, Symbol);
    brush.Dot(Middle, Middle, 52, sign.Disc);
    sign.Draw(brush);
    work.Write(sign.Path, painter.ToTexture()->EncodePng());
  }
});

}  // namespace
}  // namespace Zorvan::Studio
