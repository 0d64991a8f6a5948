#pragma once

#include "engine/core/Component.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// Makes a background that is stretched over its parent so much wider or taller that its picture
// keeps its proportions.
class BackGroundResizer : public Component {
 public:
  // Height to width.
  float Scale = 2.1649048f;

 protected:
  void OnFirstFrame() override {
    auto* rect = RectTransform::Of(Owner());
    const Vector2 size = rect->Size();
    const bool isTooTall = size.Y / size.X > Scale;
    rect->SetSizeDelta(isTooTall ? Vector2{size.Y / Scale - size.X, 0}
                                 : Vector2{0, size.X * Scale - size.Y});
  }
};

}  // namespace Zorvan
