/*
 * Holds how a rectangle's width and height are tied together; it carries settings and no logic.
 */
#pragma once

#include "engine/core/Component.h"

namespace Zorvan {

enum class AspectMode {
  None,
  WidthControlsHeight,
  HeightControlsWidth,
  FitInParent,
  EnvelopeParent
};

class AspectRatioFitter final : public Component {
 public:
  AspectMode Mode = AspectMode::None;
  float Ratio = 1;  // width to height
};

}  // namespace Zorvan
