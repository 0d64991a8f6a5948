#pragma once

#include "engine/ui/GridLayoutGroup.h"

namespace Zorvan {

// A grid that can fill its cells from the last one on, and can exchange its third and fourth cell.
// A few children can stand in one column, in their order.
class GridLayoutGroupExtend : public GridLayoutGroup {
 public:
  bool Reverse = false;
  bool SecondThirdCellSwitch = false;
  int MostInOneColumn = 0;

 protected:
  int ConstraintCountFor(int count) const override {
    return count > MostInOneColumn ? ConstraintCount : 1;
  }
  int CellOf(int child, int count) const override {
    const int cell = Reverse ? count - 1 - child : child;
    const bool isSwitched = SecondThirdCellSwitch && count > MostInOneColumn;
    return isSwitched && (cell == 2 || cell == 3) ? 5 - cell : cell;
  }
};

}  // namespace Zorvan
