/*
 * Moves the sliding and fading parts of a page together when it comes and goes. Both directions
 * share one method, which gets the slide to call and the opacity to reach, and is done when the
 * slowest part is.
 */
#include "app/karaoke/roomview/KaraokeUIAnimationSubViewBase.h"

#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/ui/RectTransform.h"

namespace Zorvan {

void KaraokeUIAnimationSubViewBase::OnCreate() {
  if (!_bottomSlideAnim) return;
  // It rests at 0 and hides its own height below: 300 high, it waits at -300. MoveAsync leaves it
  // alone; the derived page moves it.
  _bottomSlideAnim->Initialize({0, 0},
                               {0, -RectTransform::Of(_bottomSlideAnim->Owner())->Height()});
}

Task<> KaraokeUIAnimationSubViewBase::OnShowAnimationAsync() {
  return MoveAsync(&UISlideAnimation::SlideInAsync, 1);
}

Task<> KaraokeUIAnimationSubViewBase::OnHideAnimationAsync() {
  return MoveAsync(&UISlideAnimation::SlideOutAsync, 0);
}

Task<> KaraokeUIAnimationSubViewBase::MoveAsync(Task<> (UISlideAnimation::*slide)(CancelToken),
                                                float opacity) {
  std::vector<Task<>> motions;
  for (const Ref<UISlideAnimation>& part : _slideAnimations) {
    motions.push_back((part.Get()->*slide)(LifeToken()));
  }
  for (const Ref<CanvasGroup>& part : _fadeCanvasGroups) {
    CanvasGroup* group = part.Get();
    // From the present opacity, so a fade that begins halfway, at 0.4 say, doesn't jump.
    motions.push_back(Animate(group, group->Alpha, opacity, FadeSeconds, [group](float alpha) {
                        group->Alpha = alpha;
                      }).Wait());
  }
  co_await WhenAll(std::move(motions));
}

}  // namespace Zorvan
