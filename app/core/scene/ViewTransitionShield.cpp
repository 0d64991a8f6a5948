/*
 * Tweens a canvas group's alpha, and keeps its object active from the start of a fade in to the
 * end of a fade out.
 */
#include "app/core/scene/ViewTransitionShield.h"

#include "engine/core/SceneObject.h"
#include "engine/core/Tasks.h"
#include "engine/core/Tween.h"
#include "engine/ui/CanvasGroup.h"

namespace Zorvan {

void ViewTransitionShield::OnCreate() {
  Group->Alpha = 0;
  Group->SetActive(false);
}

Task<> ViewTransitionShield::TransitionInAsync(CancelToken token) {
  Group->SetActive(true);
  return FadeToAsync(1, token);
}

Task<> ViewTransitionShield::TransitionOutAsync(CancelToken token) {
  // A cancelled fade still goes on to the next line, so the object is switched off even at a
  // half-faded alpha.
  co_await WithoutCancel(FadeToAsync(0, token));
  Group->SetActive(false);
}

Task<> ViewTransitionShield::FadeToAsync(float alpha, CancelToken token) {
  // Starts from the present alpha, so a fade out after a broken-off fade in does not jump.
  co_await Animate(Group.Get(), Group->Alpha, alpha, TransitionDuration,
                   [group = Group](float now) { group->Alpha = now; })
      .Wait(token);
}

}  // namespace Zorvan
