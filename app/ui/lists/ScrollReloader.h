#pragma once

#include "engine/core/Component.h"
#include "engine/ui/ScrollView.h"

namespace Zorvan {

// Beside a scroll view: tells when the user has pulled it well beyond its beginning and lets go.
class ScrollReloader : public Component {
 public:
  static constexpr float PullDistance = 300;

  UiEvent<> OnReload;

 protected:
  void OnCreate() override {
    auto* scroll = Get<ScrollView>();
    scroll->OnDragEnded.AddListener([this, scroll](PointerEvent&) {
      const Vector2 position = scroll->Content()->AnchoredPosition();
      const float pulled = scroll->Vertical ? -position.Y : position.X;
      if (pulled >= PullDistance) OnReload.Invoke();
    });
  }
};

}  // namespace Zorvan
