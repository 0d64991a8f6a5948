#pragma once

#include "engine/ui/LayoutGroup.h"

namespace Zorvan {

// Beside a scroll view: makes it as tall as its content where there is room for that. Only where
// there is none does it scroll.
class ScrollFit final : public LayoutGroup {
 public:
  LayoutSize Measure(Axis axis) override;
  void Arrange(Axis axis) override;
};

}  // namespace Zorvan
