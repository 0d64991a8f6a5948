#pragma once

#include "engine/ui/RectTransform.h"

namespace Zorvan {

// How small a form can be laid out: whatever lies beside or within something stays so. What lies
// over something else already at the size that the form was drawn for, or reaches out there, may.
class LeastSize {
 public:
  explicit LeastSize(Vector2 drawnFor) : _drawnFor(drawnFor) {}

  // In a room of this size, within a layout pass.
  Vector2 Of(const RectTransform* form, Vector2 room) const;

 private:
  // An edge of a part: a point of what it lies in, and how far from there.
  struct Edge {
    float Anchor = 0;
    float Offset = 0;
  };
  struct Part {
    const RectTransform* Rect;
    Edge Low[2], High[2];
    // What is in it and follows its size.
    Vector2 Inner;
  };

  std::vector<Part> PartsOf(const RectTransform* form, Vector2 room) const;
  Part Measure(RectTransform* rect, Vector2 room) const;
  static bool IsBeside(const Part& one, const Part& other, Axis axis, Vector2 room);
  // How long both must be in for one edge to stay above the other.
  float LengthFor(const Edge& upper, const Edge& lower, Axis axis) const;

  Vector2 _drawnFor;
};

}  // namespace Zorvan
