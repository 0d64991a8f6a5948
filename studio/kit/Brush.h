#pragma once

#include <string_view>
#include <vector>

#include "engine/graphics/Vector2.h"
#include "studio/frame/Dice.h"
#include "studio/kit/Paint.h"

namespace Zorvan {
class Painter;
}

namespace Zorvan::Studio {

// Short strokes for painting textures: x to the right, y down, angles in degrees clockwise.
class Brush {
 public:
  explicit Brush(Painter& painter, Dice roll = Dice(), bool isNight = false)
      : Canvas(painter), Roll(roll), IsNight(isNight) {}

  // Covers everything, also the margin around a picture.
  void Ground(Paint paint);
  void Box(float x, float y, float width, float height, Paint paint, float round = 0);
  void Frame(float x, float y, float width, float height, Paint paint, float line, float round = 0);
  void Fade(float x, float y, float width, float height, Paint top, Paint bottom);
  void Dot(float x, float y, float radius, Paint paint);
  void Ring(float x, float y, float radius, Paint paint, float line);
  void Oval(float x, float y, float radiusX, float radiusY, Paint paint, float turn = 0);
  void Line(const std::vector<Vector2>& points, Paint paint, float width);
  void Shape(const std::vector<Vector2>& corners, Paint paint);
  void Star(float x, float y, float radius, Paint paint, int points = 5);
  void Crescent(float x, float y, float radius, Paint paint);
  // Bold and centred; it shrinks to `width`.
  void Text(std::string_view text, float x, float y, float size, Paint paint, float width = 1e6f);
  // From top to bottom, as on a hanging sign; it shrinks to `height`.
  void Column(std::string_view text, float x, float y, float size, Paint paint, float height);

  Painter& Canvas;
  Dice Roll;
  // An atlas is painted twice; at night its windows are lit.
  const bool IsNight;
};

}  // namespace Zorvan::Studio
