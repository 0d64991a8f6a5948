/*
 * Lets a button act once at a time: a click sounds, disables it, plays the animation, runs the
 * action and enables it again.
 */
#include "app/ui/buttons/CustomButtonBase.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/ClickAnimation.h"

namespace Zorvan {

void CustomButtonBase::Init(std::function<void()> clickedEvent, const std::string& buttonText) {
  _thisEvent = std::move(clickedEvent);
  // Without this a second Init would make one click act twice.
  OnClick.RemoveAllListeners();
  OnClick.AddListener([this] { ClickSE(); });
  OnClick.AddListener([this] { ActAsync().Forget(); });
  if (!buttonText.empty()) SetLabel(buttonText);
}

Task<> CustomButtonBase::ClickAnimationAsync() { return Zorvan::ClickAnimationAsync(Owner()); }

Task<> CustomButtonBase::ActAsync() {
  SetEnabled(false);
  // Also after an animation or an action that fails.
  struct Enabler {
    // A Ref, since the action may have destroyed the button.
    Ref<Button> Target;
    ~Enabler() {
      if (Target) Target->SetEnabled(true);
    }
  } const enabler{this};
  co_await ClickAnimationAsync();
  if (_thisEvent) _thisEvent();
}

}  // namespace Zorvan
