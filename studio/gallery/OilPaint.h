#pragma once

#include <functional>

#include "studio/frame/Dice.h"
#include "studio/gallery/Sheet.h"

namespace Zorvan::Studio {

struct OilPaint {
  // Of the widest brush, in shares of the picture's width; each further one is half as wide.
  float Brush = .022f;
  int Brushes = 4;
  // In brush widths; 0 makes dots.
  float Stroke = 7;
  // How far the colours stray from the motif.
  float Daring = .05f;
  // Which way the strokes run where the painter wants it, by shares of the picture; zero follows
  // the motif.
  std::function<Vector2(Vector2 at)> Flow = {};

  // Paints a motif from the coarse to the fine, as a painter does: where the picture still differs
  // from the motif, one more stroke. The paint stands up from the canvas and catches the light.
  Sheet Paint(const Sheet& motif, int width, int height, Dice roll) const;
};

}  // namespace Zorvan::Studio
