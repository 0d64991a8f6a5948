#pragma once

#include "app/ui/sidemenu/animations/SideMenuAnimation.h"

namespace Zorvan {

// A button that dips and comes up with its other picture.
class SideMenuButtonAnimation : public SideMenuAnimation {
 public:
  SideMenuButtonAnimation(SceneObject* buttonRoot, SceneObject* openButton,
                          SceneObject* closeButton);

  // Of each half of the dip.
  double AnimDuration = 0.15;
  float AnimScale = 0.85f;

  void Initialize() override {}
  void OpenImmediate() override { Show(true); }
  void CloseImmediate() override { Show(false); }
  Task<> OpenAsync(CancelToken token) override { return ExecuteAnimationAsync(true, token); }
  Task<> CloseAsync(CancelToken token) override { return ExecuteAnimationAsync(false, token); }
  Task<> ExecuteAnimationAsync(bool isOpen, CancelToken token);

 private:
  void Show(bool isOpen);
  Task<> ScaleAsync(float scale, CancelToken token);

  Ref<SceneObject> _buttonRoot;
  Ref<SceneObject> _openButton;
  Ref<SceneObject> _closeButton;
};

}  // namespace Zorvan
