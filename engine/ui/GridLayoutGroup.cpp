/*
 * Lays children out in cells of equal size. Measure and Arrange both take the number of columns
 * and rows from GetShape, which reads the rectangle's present size when no count is fixed. With
 * rows filled first, the height therefore depends on the width, so the width must be set before
 * the height is measured.
 */
#include "engine/ui/GridLayoutGroup.h"

#include <algorithm>
#include <cmath>

namespace Zorvan {

GridLayoutGroup::Shape GridLayoutGroup::GetShape(int count) const {
  const auto fitting = [&](Axis axis, float cell, float spacing) {
    // The last cell needs no spacing after it, so one is added to the room: 320 wide with cells of
    // 100 and spacing of 10 gives 330 / 110 = 3. The small extra keeps rounding from losing a
    // cell.
    const float room = Rect()->Size(axis) - Padding.Sum(axis) + spacing + 0.001f;
    return cell + spacing > 0 ? std::max(1, static_cast<int>(room / (cell + spacing))) : count;
  };
  // Rounds up: 7 children by 3 make 3 lines.
  const auto divide = [&](int by) { return (count + by - 1) / by; };
  const int limit = std::max(ConstraintCountFor(count), 1);
  switch (Constraint) {
    case GridConstraint::FixedColumnCount:
      return {std::min(limit, std::max(count, 1)), divide(limit)};
    case GridConstraint::FixedRowCount:
      return {divide(limit), std::min(limit, std::max(count, 1))};
    case GridConstraint::Flexible:
      break;
  }
  if (StartAxis == Axis::Horizontal) {
    const int columns = fitting(Axis::Horizontal, CellSize.X, Spacing.X);
    // Columns that would stay empty are not counted, so alignment works on the cells in use.
    return {std::min(columns, std::max(count, 1)), divide(columns)};
  }
  const int rows = fitting(Axis::Vertical, CellSize.Y, Spacing.Y);
  return {divide(rows), std::min(rows, std::max(count, 1))};
}

LayoutSize GridLayoutGroup::Measure(Axis axis) {
  const int count = static_cast<int>(Children().size());
  const bool isWidth = axis == Axis::Horizontal;
  int cells = isWidth ? GetShape(count).Columns : GetShape(count).Rows;
  // Free in its width, a grid comes closest to a square.
  if (isWidth && Constraint == GridConstraint::Flexible) {
    cells = static_cast<int>(std::ceil(std::sqrt(count)));
  }
  const float cell = isWidth ? CellSize.X : CellSize.Y;
  const float spacing = isWidth ? Spacing.X : Spacing.Y;
  // There is one gap fewer than cells; without cells only the padding remains.
  const float size = Padding.Sum(axis) + cells * (cell + spacing) - (cells > 0 ? spacing : 0);
  return {size, size, 0};
}

void GridLayoutGroup::Arrange(Axis axis) {
  const std::vector<RectTransform*> children = Children();
  const bool isWidth = axis == Axis::Horizontal;
  const float cell = isWidth ? CellSize.X : CellSize.Y;
  const float step = cell + (isWidth ? Spacing.X : Spacing.Y);
  const Shape shape = GetShape(static_cast<int>(children.size()));
  const int cells = isWidth ? shape.Columns : shape.Rows;
  const float used = cells * step - (step - cell);
  // The room left over is shared out by the alignment: 400 wide with 320 used and an alignment of
  // 0.5 starts 40 in, plus padding.
  const float start =
      Padding.First(axis) + (Rect()->Size(axis) - Padding.Sum(axis) - used) * AlignmentOn(axis);
  const bool isBackwards =
      isWidth ? StartCorner == GridCorner::UpperRight || StartCorner == GridCorner::LowerRight
              : StartCorner == GridCorner::LowerLeft || StartCorner == GridCorner::LowerRight;
  const int count = static_cast<int>(children.size());
  for (int child = 0; child < count; ++child) {
    const int i = CellOf(child, count);
    // With 3 columns filled row by row, cell 5 lands in column 2, row 1, counted from 0.
    int place = StartAxis == Axis::Horizontal ? (isWidth ? i % shape.Columns : i / shape.Columns)
                                              : (isWidth ? i / shape.Rows : i % shape.Rows);
    // Mirrored within the whole grid, so with 3 columns place 0 becomes 2 and an unfinished row
    // leaves its gap on the far side.
    if (isBackwards) place = cells - 1 - place;
    children[child]->Drive(axis, start + place * step, cell);
  }
}

}  // namespace Zorvan
