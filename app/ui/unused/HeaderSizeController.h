#pragma once

#include "engine/core/Component.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// A header whose height may change, and the body that begins below it.
class HeaderSizeController : public Component {
 public:
  Ref<RectTransform> Header;
  Ref<RectTransform> Body;

  void SetSize(float height) {
    if (Header) Header->SetSize(Axis::Vertical, height);
    if (Body) Body->SetOffsetMax({Body->OffsetMax().X, -height});
  }
};

}  // namespace Zorvan
