#pragma once

// A smooth way through points, passed at an even speed.
//
//   const Spline round({{0, 0, 0}, {4, 1, 0}, {4, 0, 4}}, true);
//   fish->SetPosition(round.PositionAt(travelled / round.Length()));

#include <vector>

#include "engine/math/Vector3.h"

namespace Zorvan {

class Spline {
 public:
  Spline() = default;
  explicit Spline(std::vector<Vector3> points, bool isClosed = false);

  float Length() const { return _lengths.empty() ? 0 : _lengths.back(); }
  // From 0 to 1; beyond, a closed one goes round and an open one stays at its end.
  Vector3 PositionAt(float share) const;
  Vector3 DirectionAt(float share) const;

 private:
  // Whole numbers are the points.
  Vector3 Between(float place) const;

  std::vector<Vector3> _points;
  bool _isClosed = false;
  // From the start to each of many small steps.
  std::vector<float> _lengths;
};

}  // namespace Zorvan
