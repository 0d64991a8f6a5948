#pragma once

#include <algorithm>

#include "engine/core/Component.h"
#include "engine/ui/GridLayoutGroup.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// Gives the grid on its object as many columns as its width has room for. LoopList does the same by
// itself with a CellWidth.
class GridLayoutAutoConstraint : public Component {
 public:
  static int ColumnsFor(float room, float cell, float spacing) {
    return std::max(1, static_cast<int>(room / (cell + spacing * 0.5f)));
  }
  void ResetConstraintCount() {
    auto* grid = Get<GridLayoutGroup>();
    const float room = RectTransform::Of(Owner())->Width() - grid->Padding.Sum(Axis::Horizontal);
    grid->Constraint = GridConstraint::FixedColumnCount;
    grid->ConstraintCount = ColumnsFor(room, grid->CellSize.X, grid->Spacing.X);
  }

 protected:
  void OnCreate() override {
    ResetConstraintCount();
    RectTransform::Of(Owner())->OnSizeChanged().Subscribe(this, [this] { ResetConstraintCount(); });
  }
};

}  // namespace Zorvan
