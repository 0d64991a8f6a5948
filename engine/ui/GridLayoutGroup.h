#pragma once

#include "engine/ui/LayoutGroup.h"

namespace Zorvan {

enum class GridCorner { UpperLeft, UpperRight, LowerLeft, LowerRight };
enum class GridConstraint { Flexible, FixedColumnCount, FixedRowCount };

class GridLayoutGroup : public LayoutGroup {
 public:
  Vector2 CellSize{100, 100};
  Vector2 Spacing;
  GridCorner StartCorner = GridCorner::UpperLeft;
  // Along which the cells are filled first.
  Axis StartAxis = Axis::Horizontal;
  GridConstraint Constraint = GridConstraint::Flexible;
  int ConstraintCount = 2;

  LayoutSize Measure(Axis axis) override;
  void Arrange(Axis axis) override;

 protected:
  // Which cell of the grid a child takes, both counted from 0.
  virtual int CellOf(int child, int count) const { return child; }
  virtual int ConstraintCountFor(int count) const { return ConstraintCount; }

 private:
  struct Shape {
    int Columns;
    int Rows;
  };
  Shape GetShape(int count) const;
};

}  // namespace Zorvan
