#pragma once

#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

// Shows one of its children, the pictures of the digits from 0 on.
class ImageNumberController : public Component {
 public:
  float GrayAlpha = 0.2f;

  // A value without picture shows none.
  void SetValue(int value, bool isGray) {
    const auto& digits = Owner()->Children();
    for (int i = 0; i < static_cast<int>(digits.size()); ++i) digits[i]->SetActive(i == value);
    Owner()->GetOrAdd<CanvasGroup>()->Alpha = isGray ? GrayAlpha : 1;
  }
};

}  // namespace Zorvan
