#pragma once

#include "app/karaoke/roomview/KaraokeSubViewBase.h"
#include "app/ui/panels/UISlideAnimation.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

// A page whose parts slide and fade. In its template these are a UISlideAnimation
// `slideAnimations`, a CanvasGroup `fadeCanvasGroups` (of each as many as it likes), and
// `bottomSlideAnim`, which the page itself slides up from below.
class KaraokeUIAnimationSubViewBase : public KaraokeSubViewBase {
 public:
  static constexpr double FadeSeconds = 0.3;

  Task<> OnShowAnimationAsync() override;
  Task<> OnHideAnimationAsync() override;

 protected:
  void OnCreate() override;
  UISlideAnimation* BottomSlideAnim() const { return _bottomSlideAnim; }

 private:
  Task<> MoveAsync(Task<> (UISlideAnimation::*slide)(CancelToken), float opacity);

  OPTIONAL_ELEMENT_LIST(UISlideAnimation, _slideAnimations);
  OPTIONAL_ELEMENT(UISlideAnimation, _bottomSlideAnim);
  OPTIONAL_ELEMENT_LIST(CanvasGroup, _fadeCanvasGroups);
};

}  // namespace Zorvan
