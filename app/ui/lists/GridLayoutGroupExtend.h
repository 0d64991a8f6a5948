#pragma once

#include "engine/ui/GridLayoutGroup.h"

namespace Zorvan {

// A grid that can fill its cells from the last one on, and can exchange its third and fourth cell.
class GridLayoutGroupExtend : public GridLayoutGroup {
 public:
  bool Reverse = false;
  bool SecondThirdCellSwitch = false;

 protected:
  int CellOf(int child, int count) const override {
    const int cell = Reverse ? count - 1 - child : child;
    return SecondThirdCellSwitch && (cell == 2 || cell == 3) ? 5 - cell : cell;
  }
};

}  // namespace Zorvan
