/*
 * Measures a grid of points, cuts it into triangles and thins it out. Area() sums what Triangles()
 * yields, so a sliver left out of the one does not count in the other. Thinned() chooses columns
 * and rows separately, both on the full grid, and builds the smaller patch from the points where
 * they cross. Points must hold (Columns + 1) * (Rows + 1) entries, row by row, as At() reckons.
 */
#include "studio/kit/Patch.h"

#include <algorithm>

namespace Zorvan::Studio {

namespace {

// The root makes a difference weigh more in the dark: light of 0 and .1 gives .35 and .47, but 1
// and 1.1 give 1.06 and 1.10.
Vector3 Shown(const Point& point) {
  const Vector3 light = point.Lamplight + Vector3::One() * .12f;
  return {std::sqrt(light.X), std::sqrt(light.Y), std::sqrt(light.Z)};
}

bool StandsIn(const Point& from, const Point& to, const Point& point, Patch::Tolerance tolerance) {
  const float before = Vector3::Distance(from.Position, point.Position);
  // The tiny term keeps three coinciding points from dividing 0 by 0; the share is then 0.
  const float share = before / (before + Vector3::Distance(point.Position, to.Position) + 1e-9f);
  const auto error = [&](auto valueOf) {
    return Vector3::Distance(Vector3::Lerp(valueOf(from), valueOf(to), share), valueOf(point));
  };
  const auto tint = [](const Point& p) { return Vector3{p.Tint.R, p.Tint.G, p.Tint.B}; };
  const auto rest = [](const Point& p) { return Vector3{p.Open, p.Tint.A, p.Glow}; };
  return error([](const Point& p) { return p.Position; }) <= tolerance.Distance &&
         error([](const Point& p) { return p.Normal; }) <= tolerance.Shade * 6 &&
         error(tint) <= tolerance.Shade / 2 && error(rest) <= tolerance.Shade &&
         error(Shown) <= tolerance.Shade;
}

// The lines that stay, of 0 to `last`; `at` gives a point by its line and its place along that.
std::vector<int> LinesKept(int last, int length, Patch::Tolerance tolerance, auto at) {
  const auto spans = [&](int from, int to) {
    for (int line = from + 1; line < to; ++line) {
      for (int i = 0; i <= length; ++i) {
        if (!StandsIn(at(from, i), at(to, i), at(line, i), tolerance)) return false;
      }
    }
    return true;
  };
  // A span grows from the last kept line until some line within it no longer fits, so errors do
  // not add up from line to line. On a flat, even grid with last = 4 the spans 0-2, 0-3 and 0-4
  // all pass, which leaves {0, 4}.
  std::vector<int> kept{0};
  for (int line = 1; line < last; ++line) {
    if (!spans(kept.back(), line + 1)) kept.push_back(line);
  }
  kept.push_back(last);
  return kept;
}

Vector3 DoubleArea(const Patch& patch, int a, int b, int c) {
  const Vector3 corner = patch.Points[a].Position;
  return Vector3::Cross(patch.Points[b].Position - corner, patch.Points[c].Position - corner);
}

}  // namespace

Vector3 Patch::Center() const {
  Vector3 sum;
  for (const Point& point : Points) sum = sum + point.Position;
  return sum / static_cast<float>(Points.size());
}

float Patch::Area() const {
  const std::vector<int> corners = Triangles();
  float area = 0;
  for (std::size_t i = 0; i < corners.size(); i += 3) {
    area += DoubleArea(*this, corners[i], corners[i + 1], corners[i + 2]).Length() / 2;
  }
  return area;
}

std::vector<int> Patch::Triangles() const {
  std::vector<int> corners;
  const auto add = [&](int a, int b, int c) {
    if (DoubleArea(*this, a, b, c).Length() > 2e-7f) corners.insert(corners.end(), {a, b, c});
  };
  for (int row = 0; row < Rows; ++row) {
    for (int column = 0; column < Columns; ++column) {
      // With two columns the first cell has low 0 and high 3, which gives 0, 3, 4 and 0, 4, 1:
      // clockwise from the front.
      const int low = row * (Columns + 1) + column, high = low + Columns + 1;
      add(low, high, high + 1);
      add(low, high + 1, low + 1);
    }
  }
  return corners;
}

Patch Patch::Thinned(Tolerance tolerance) const {
  const auto columns =
      LinesKept(Columns, Rows, tolerance, [&](int line, int i) { return At(line, i); });
  const auto rows =
      LinesKept(Rows, Columns, tolerance, [&](int line, int i) { return At(i, line); });
  Patch thin = *this;
  thin.Columns = static_cast<int>(columns.size()) - 1;
  thin.Rows = static_cast<int>(rows.size()) - 1;
  thin.Points.clear();
  for (const int row : rows) {
    // At() reads this patch and not the thin one, whose Columns already give a shorter row.
    for (const int column : columns) thin.Points.push_back(At(column, row));
  }
  return thin;
}

}  // namespace Zorvan::Studio
