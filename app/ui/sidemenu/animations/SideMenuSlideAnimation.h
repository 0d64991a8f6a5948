#pragma once

#include "app/ui/sidemenu/animations/SideMenuAnimation.h"
#include "engine/core/Tween.h"
#include "engine/graphics/Vector2.h"

namespace Zorvan {

class CanvasGroup;
class RectTransform;

// Slides a rectangle sideways by its own width, and fades a background with it.
class SideMenuSlideAnimation : public SideMenuAnimation {
 public:
  // Reversed, it opens to the left.
  SideMenuSlideAnimation(CanvasGroup* background, RectTransform* viewPortRect,
                         bool isReverse = false);

  double OpenDuration = 0.2;
  double CloseDuration = 0.35;

  bool IsOpenSideMenu() const;

  void Initialize() override;
  void OpenImmediate() override { Set(_openPosition, 1); }
  void CloseImmediate() override { Set(_closePosition, 0); }
  Task<> OpenAsync(CancelToken token) override;
  Task<> CloseAsync(CancelToken token) override;

 private:
  void Set(Vector2 position, float alpha);
  void Fade(float alpha, double seconds, CancelToken token);
  Task<> SlideAsync(Vector2 position, Ease ease, CancelToken token);

  Ref<CanvasGroup> _background;
  Ref<RectTransform> _viewPortRect;
  bool _isReverse;
  Vector2 _openPosition;
  Vector2 _closePosition;
  Tween _fade;
  Tween _slide;
};

}  // namespace Zorvan
