#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

enum class SizeFit { Unconstrained, Min, Preferred };

// Makes its rectangle as large as its content wants.
class ContentSizeFitter final : public Component {
 public:
  SizeFit Horizontal = SizeFit::Unconstrained;
  SizeFit Vertical = SizeFit::Unconstrained;
  // At least so far from the parent's edges, whatever the content wants; below 0 it may outgrow it.
  float MarginInParent = -1;
};

}  // namespace Zorvan
