#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/graphics/Painter.h"
#include "studio/kit/Brush.h"

namespace Zorvan::Studio {

// A picture cut from coloured paper: each piece throws a soft shadow onto those below it.
//   Paper paper(400, 400);
//   paper.Cut(Paper::At(Paper::Petals(12, .1f), {200, 200}, 180), 0xff8a2a);
class Paper {
 public:
  using Outline = std::vector<Vector2>;

  Paper(int width, int height) : Canvas(width, height), Ink(Canvas) {}

  // `lift`: how high the piece lies above the ones below.
  void Cut(const Outline& piece, Paint paint, float lift = 7);
  void Disc(Vector2 center, float radius, Paint paint, float lift = 7);
  void Oval(Vector2 center, Vector2 radius, Paint paint, float turn = 0, float lift = 7);
  // A strip along a way, thinner towards its end if wanted.
  void Strip(const Outline& way, float width, Paint paint, float endWidth = -1, float lift = 7);

  // Letters with a broad rim, light at the top, each a little out of line.
  struct Lettering {
    float Size = 100;
    Paint Top = 0xffe9a8;
    Paint Bottom = 0xffa02e;
    Paint Rim = 0x2a1248;
    float RimWidth = 10;
    float Width = 1e6f;
    float Swing = 4;  // degrees
  };
  void Letters(std::string_view text, Vector2 center, const Lettering& look);
  // One piece of text, straight.
  void Word(std::string_view text, Vector2 center, const Lettering& look);

  std::string ToPng() const;

  // Outlines around (0, 0), about 1 large, y down.
  static Outline Petals(int count, float depth);
  static Outline Smooth(const Outline& corners, int steps = 8);
  static Outline Burst(int points, float waist);
  static Outline Bat();
  static Outline Flame();
  // Moved to its place. `stretch` below 0 mirrors.
  static Outline At(Outline piece, Vector2 center, Vector2 stretch, float turn = 0);
  static Outline At(Outline piece, Vector2 center, float size, float turn = 0) {
    return At(std::move(piece), center, Vector2{size, size}, turn);
  }

  Painter Canvas;
  Brush Ink;
};

}  // namespace Zorvan::Studio
