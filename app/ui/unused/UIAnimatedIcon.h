#pragma once

#include <memory>

#include "app/ui/unused/UIIcon.h"
#include "engine/animation/ClipPlayer.h"
#include "engine/core/SceneObject.h"

namespace Zorvan {

// An icon that plays its clip when it is tapped.
class UIAnimatedIcon : public UIIcon {
 public:
  std::shared_ptr<const AnimationClip> ClickAnimation;

  UIAnimatedIcon() { _hasFeedback = false; }

 protected:
  void OnCreate() override {
    OnClick.AddListener([this] {
      if (ClickAnimation) Owner()->GetOrAdd<ClipPlayer>()->Play(ClickAnimation);
    });
  }
};

}  // namespace Zorvan
