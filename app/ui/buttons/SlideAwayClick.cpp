/*
 * Chains what follows the click animation: the button slides away, is hidden, and the action runs.
 */
#include "app/ui/buttons/SlideAwayClick.h"

#include "app/ui/animation/UiAnimation.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

static Task<> SlideAwayAsync(Ref<Button> button, int distance, std::function<void()> action) {
  if (button) {
    button->SetEnabled(false);
    co_await WithoutCancel(UiAnimation::SlideAnimationToBottomLeftAsync(button->Owner(), distance));
  }
  // Asked again, as the button may have gone during the slide; the action runs either way.
  if (button) {
    // Whoever shows it again needs it clickable.
    button->SetEnabled(true);
    button->SetActive(false);
  }
  if (action) action();
}

void AddClickWithSlideAway(Button* button, int distance, std::function<void()> action) {
  button->AddClickWithAnimation(
      [=, shown = Ref<Button>(button)] { SlideAwayAsync(shown, distance, action).Forget(); });
}

}  // namespace Zorvan
