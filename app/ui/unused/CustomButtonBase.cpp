/*
 * Turns a click into a sequence: sound, button off, animation, action, button on again.
 */
#include "app/ui/unused/CustomButtonBase.h"

#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/ClickAnimation.h"

namespace Zorvan {

void CustomButtonBase::Init(std::function<void()> clickedEvent, const std::string& buttonText) {
  _thisEvent = std::move(clickedEvent);
  // Without this a second Init would add another set of listeners, and one tap would act twice.
  OnClick.RemoveAllListeners();
  OnClick.AddListener([this] { ClickSE(); });
  OnClick.AddListener([this] { ActAsync().Forget(); });
  if (!buttonText.empty()) SetLabel(buttonText);
}

Task<> CustomButtonBase::ClickAnimationAsync() { return Zorvan::ClickAnimationAsync(Owner()); }

Task<> CustomButtonBase::ActAsync() {
  SetEnabled(false);
  // Runs when the coroutine's scope ends, even if the animation or the action throws.
  const AtEnd enable([this] { SetEnabled(true); });
  co_await ClickAnimationAsync();
  if (_thisEvent) _thisEvent();
}

}  // namespace Zorvan
