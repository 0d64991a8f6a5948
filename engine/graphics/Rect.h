#pragma once

#include <algorithm>

#include "engine/graphics/Vector2.h"

namespace Zorvan {

/// A rectangle from its corner of smallest coordinates. Which way y points is the user's business:
/// down in a Painter, up in textures and on the canvas.
struct Rect {
  float X = 0;
  float Y = 0;
  float Width = 0;
  float Height = 0;

  static Rect FromMinMax(Vector2 min, Vector2 max) {
    return {min.X, min.Y, max.X - min.X, max.Y - min.Y};
  }

  bool operator==(const Rect&) const = default;

  float MaxX() const { return X + Width; }
  float MaxY() const { return Y + Height; }
  Vector2 Min() const { return {X, Y}; }
  Vector2 Max() const { return {MaxX(), MaxY()}; }
  Vector2 Size() const { return {Width, Height}; }
  Vector2 Center() const { return {X + Width / 2, Y + Height / 2}; }
  bool IsEmpty() const { return !(Width > 0 && Height > 0); }

  /// The edges of smallest coordinates belong to the rectangle, the others do not.
  bool Contains(Vector2 point) const {
    return point.X >= X && point.X < MaxX() && point.Y >= Y && point.Y < MaxY();
  }
  bool Overlaps(const Rect& other) const {
    return X < other.MaxX() && other.X < MaxX() && Y < other.MaxY() && other.Y < MaxY();
  }
  Rect Moved(Vector2 by) const { return {X + by.X, Y + by.Y, Width, Height}; }
  Rect Grown(float by) const { return {X - by, Y - by, Width + 2 * by, Height + 2 * by}; }

  /// Empty when the two do not overlap.
  Rect Intersection(const Rect& other) const {
    const float x = std::max(X, other.X), y = std::max(Y, other.Y);
    return {x, y, std::max(0.f, std::min(MaxX(), other.MaxX()) - x),
            std::max(0.f, std::min(MaxY(), other.MaxY()) - y)};
  }
  /// The smallest rectangle around both; an empty one adds nothing.
  Rect Union(const Rect& other) const {
    if (IsEmpty()) return other;
    if (other.IsEmpty()) return *this;
    return FromMinMax({std::min(X, other.X), std::min(Y, other.Y)},
                      {std::max(MaxX(), other.MaxX()), std::max(MaxY(), other.MaxY())});
  }
};

}  // namespace Zorvan
