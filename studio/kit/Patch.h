#pragma once

#include <vector>

#include "engine/graphics/Color.h"
#include "engine/graphics/Vector2.h"
#include "engine/math/Vector3.h"

namespace Zorvan::Studio {

enum class Finish {
  Matt,
  CutOut,  // two-sided, and open where its picture is clear: leaves, railings, cloth
  Water,
  Glass,  // as clear as its paint
  Light,  // adds to what is behind it: beams, halos
  // These two have no picture of the atlas: each patch spans a whole texture.
  Screen,  // shows what the app gives it
  Whirl,   // a portal
};

enum class Reach {
  Always,
  Near,      // left out of the far level
  Far,       // only in the far level
  Backdrop,  // beyond the walker's reach: not baked, casts no shadow, has one level
};

struct Point {
  Vector3 Position;
  Vector3 Normal;
  Vector2 Uv;  // within the patch's picture
  Color Tint;
  float Glow = 0;
  float Sway = 0;
  bool IsLeaf = false;  // of a card that does not show from its edge
  Vector3 Lamplight = {};
  float Open = 1;
};

// A grid of points, of which every shape is made. Seen from its front, columns run to the right
// and rows upwards.
struct Patch {
  int Columns = 1;
  int Rows = 1;
  std::vector<Point> Points;
  int Picture = 0;
  int Part = 0;
  Studio::Finish Finish = Finish::Matt;
  Studio::Reach Reach = Reach::Always;

  Point& At(int column, int row) { return Points[row * (Columns + 1) + column]; }
  const Point& At(int column, int row) const { return Points[row * (Columns + 1) + column]; }
  Vector3 Center() const;
  float Area() const;
  // Three places in Points each. Those without an area, as at the pole of a ball, are left out.
  std::vector<int> Triangles() const;

  // How far the thinned patch may differ: in metres, and in light and colour from 0 to 1.
  struct Tolerance {
    float Distance;
    float Shade;
  };
  // Without the columns and rows that their neighbours stand in for.
  Patch Thinned(Tolerance tolerance) const;
};

}  // namespace Zorvan::Studio
