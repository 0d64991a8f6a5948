/*
 * Lays a curve through the points and walks it by distance. The constructor samples each piece
 * between neighbours in 32 steps and adds up the chords in `_lengths`; PositionAt searches that
 * table for the step a length falls in and hands Between the matching place. An empty spline gives
 * zero, and one without length its first point.
 */
#include "engine/math/Spline.h"

#include <algorithm>

#include "engine/math/Math.h"

namespace Zorvan {

namespace {

constexpr int StepsPerPiece = 32;

}  // namespace

Spline::Spline(std::vector<Vector3> points, bool isClosed)
    : _points(std::move(points)), _isClosed(isClosed) {
  if (_points.empty()) return;
  const int pieces = static_cast<int>(_points.size()) - (isClosed ? 0 : 1);
  Vector3 last = _points[0];
  for (int step = 0; step <= pieces * StepsPerPiece; ++step) {
    const Vector3 next = Between(static_cast<float>(step) / StepsPerPiece);
    _lengths.push_back(Length() + Vector3::Distance(last, next));
    last = next;
  }
}

Vector3 Spline::Between(float place) const {
  const int count = static_cast<int>(_points.size()), piece = static_cast<int>(place);
  const auto point = [&](int i) {
    // A closed one wraps round; an open one repeats its end points as the neighbours it lacks.
    return _points[_isClosed ? (i + count) % count : std::clamp(i, 0, count - 1)];
  };
  const Vector3 a = point(piece - 1), b = point(piece), c = point(piece + 1), d = point(piece + 2);
  const float t = place - static_cast<float>(piece);
  // A Catmull-Rom piece: t = 0 gives b, t = 1 gives c, and a and d shape the slopes there.
  return b + ((c - a) + ((2 * a - 5 * b + 4 * c - d) + (3 * (b - c) + d - a) * t) * t) * (t / 2);
}

Vector3 Spline::PositionAt(float share) const {
  if (_points.empty()) return {};
  if (Length() == 0 || !std::isfinite(share)) return _points[0];
  const float length = (_isClosed ? Math::Repeat(share, 1) : Math::Clamp01(share)) * Length();
  // The search leaves out both ends, so next[-1] and *next exist. A single point has only one
  // entry, but its length of 0 has returned above.
  const auto next = std::lower_bound(_lengths.begin() + 1, _lengths.end() - 1, length);
  const auto steps = static_cast<float>(next - _lengths.begin() - 1);
  return Between((steps + Math::InverseLerp(next[-1], *next, length)) / StepsPerPiece);
}

Vector3 Spline::DirectionAt(float share) const {
  constexpr float Near = 0.001f;
  // Without this, a share well past the end would compare two equal positions and give no
  // direction.
  if (!_isClosed) share = Math::Clamp01(share);
  return (PositionAt(share + Near) - PositionAt(share - Near)).Normalized();
}

}  // namespace Zorvan
