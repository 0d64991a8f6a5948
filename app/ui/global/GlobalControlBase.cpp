/*
 * Passes the interactable state on to the first button found; without one, setting does nothing
 * and the answer is false.
 */
#include "app/ui/global/GlobalControlBase.h"

#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"

namespace Zorvan {

void GlobalControlBase::SetInteractable(bool isInteractable) {
  if (auto* button = GetInChildren<Button>(true)) button->SetInteractable(isInteractable);
}

bool GlobalControlBase::IsInteractable() const {
  const auto* button = GetInChildren<Button>(true);
  return button && button->IsInteractable();
}

}  // namespace Zorvan
