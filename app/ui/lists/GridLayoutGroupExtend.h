#pragma once

#include "engine/ui/GridLayoutGroup.h"

namespace Zorvan {

// A grid that can fill its cells from the last one on, and can let the third and the fourth child
// trade places.
class GridLayoutGroupExtend : public GridLayoutGroup {
 public:
  bool Reverse = false;
  bool SecondThirdCellSwitch = false;

 protected:
  int CellOf(int child, int count) const override {
    const int cell = Reverse ? count - 1 - child : child;
    if (!SecondThirdCellSwitch || count < 4 || (cell != 2 && cell != 3)) return cell;
    return 5 - cell;
  }
};

}  // namespace Zorvan
