#pragma once

#include "engine/graphics/Rect.h"

namespace Zorvan {

// Places a flat thing in another's plane: turned, scaled, moved.
struct Affine {
  float XX = 1, XY = 0;  // where (1, 0) goes
  float YX = 0, YY = 1;  // where (0, 1) goes
  float X = 0, Y = 0;

  bool operator==(const Affine&) const = default;
  Vector2 operator()(Vector2 p) const { return {XX * p.X + YX * p.Y + X, XY * p.X + YY * p.Y + Y}; }
  // This place within `outer`.
  Affine Within(const Affine& outer) const {
    const Vector2 origin = outer({X, Y});
    return {outer.XX * XX + outer.YX * XY,
            outer.XY * XX + outer.YY * XY,
            outer.XX * YX + outer.YX * YY,
            outer.XY * YX + outer.YY * YY,
            origin.X,
            origin.Y};
  }
  // The upright rectangle around a placed one.
  Rect Around(const Rect& rect) const {
    const Vector2 corners[] = {(*this)(rect.Min()), (*this)({rect.X, rect.MaxY()}),
                               (*this)(rect.Max()), (*this)({rect.MaxX(), rect.Y})};
    Vector2 min = corners[0], max = corners[0];
    for (const Vector2 corner : corners) {
      min = {std::min(min.X, corner.X), std::min(min.Y, corner.Y)};
      max = {std::max(max.X, corner.X), std::max(max.Y, corner.Y)};
    }
    return Rect::FromMinMax(min, max);
  }
  float Determinant() const { return XX * YY - XY * YX; }
  // False when the thing is seen edge on.
  bool Invert(Vector2 point, Vector2& result) const {
    const float determinant = Determinant();
    if (determinant == 0) return false;
    const Vector2 p = point - Vector2{X, Y};
    result = {(YY * p.X - YX * p.Y) / determinant, (XX * p.Y - XY * p.X) / determinant};
    return true;
  }
};

}  // namespace Zorvan
