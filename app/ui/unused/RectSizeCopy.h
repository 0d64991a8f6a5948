#pragma once

#include "engine/core/Component.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

// Keeps one rectangle as large as another.
class RectSizeCopy : public Component {
 public:
  Ref<RectTransform> Target;
  Ref<RectTransform> Source;

 protected:
  void OnCreate() override {
    Source->OnSizeChanged().Subscribe(this, [this] { Target->SetSizeDelta(Source->SizeDelta()); });
  }
};

}  // namespace Zorvan
