/*
 * Plays the click animation with the button disabled, then enables it and only after that clicks.
 */
#include "app/ui/unused/PressAnimationButton.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/ClickAnimation.h"

namespace Zorvan {

Task<> PressAnimationButton::ClickAfterBounceAsync() {
  SetEnabled(false);
  co_await ClickAnimationAsync(Owner());
  SetEnabled(true);
  Click();
}

}  // namespace Zorvan
