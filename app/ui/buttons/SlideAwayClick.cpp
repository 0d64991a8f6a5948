#include "app/ui/buttons/SlideAwayClick.h"

#include "app/ui/animation/UiAnimation.h"
#include "engine/core/Tasks.h"

namespace Zorvan {

void AddClickWithSlideAway(Button* button, int distance, std::function<void()> action) {
  button->OnClick.AddListener([=] {
    StartTask([=, shown = Ref<Button>(button)]() -> Task<> {
      shown->SetEnabled(false);
      co_await UiAnimation::ClickAnimationAsync(shown->Owner());
      if (shown) {
        co_await WithoutCancel(
            UiAnimation::SlideAnimationToBottomLeftAsync(shown->Owner(), distance));
      }
      if (shown) {
        shown->SetEnabled(true);
        shown->SetActive(false);
      }
      if (action) action();
    }).Forget();
  });
}

}  // namespace Zorvan
