/*
 * Plays the change of tabs on the content: a tab that turns on locks the tabs, fades the content
 * in and slides it from the side of the new tab. The index of the last tab is kept between calls
 * and decides the side, so a change made without this animation has to be told through
 * SetCurrent().
 */
#include "app/ui/icons/ToggleChangeController.h"

#include "app/ui/animation/UiAnimation.h"
#include "engine/core/AtEnd.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RectMask.h"
#include "engine/ui/Toggle.h"

namespace Zorvan {

ToggleChangeController::ToggleChangeController(std::vector<Toggle*> tabs, int slideDistance,
                                               RectMask* mask)
    : _toggles(tabs.begin(), tabs.end()), _mask(mask), _slideDistance(slideDistance) {
  if (_mask) _mask->SetEnabled(false);
  for (int i = 0; i < static_cast<int>(tabs.size()); ++i) {
    tabs[i]->OnValueChanged.AddListener(this, [this, i](bool isOn) {
      if (isOn) ClickToggleAnimationAsync(i).Forget();
    });
  }
}

Task<> ToggleChangeController::ClickToggleAnimationAsync(int index) {
  // The tabs take no taps while one of them comes in.
  std::vector<Ref<Toggle>> locked;
  for (const Ref<Toggle>& toggle : _toggles) {
    // Tabs that were off already are left out, so the unlocking below doesn't turn them on.
    if (!toggle || !toggle->IsInteractable() || !toggle->IsEnabled()) continue;
    toggle->SetEnabled(false);
    locked.push_back(toggle);
  }
  if (_mask) _mask->SetEnabled(true);
  // Runs on each way out, also at the early return for the same tab.
  const AtEnd unlock([this, &locked] {
    if (_mask) _mask->SetEnabled(false);
    for (const Ref<Toggle>& toggle : locked) {
      if (toggle) toggle->SetEnabled(true);
    }
  });
  const int before = std::exchange(_nowToggleIndex, index);
  UiAnimation::DoUifade(Owner()->GetOrAdd<CanvasGroup>(), 0.55);
  if (index == before) co_return;
  // From tab 0 to tab 2 the flag is true, from 2 back to 0 false.
  co_await UiAnimation::SlideEdgeToCenterHorizontalUnitAsync(Owner(), _slideDistance,
                                                             index > before, 0.4);
}

}  // namespace Zorvan
