/*
 * Gives the long click a stream of its own and sets multi-touch on the current event system.
 */
#include "app/core/input/InputManager.h"

#include "engine/ui/EventSystem.h"

namespace Zorvan {

void InputManager::OnCreate() {
  _inputAction.UI.LongClick.OnChanged().Subscribe(this, [this](const InputContext& context) {
    // Started and Canceled are dropped; of the value, X and Y go on.
    if (context.Phase == InputPhase::Performed) _onLongClicked.Publish(context.Value);
  });
}

void InputManager::SetEnableMultiTouch(bool enableMultiTouch) {
  EventSystem::Current().IsMultiTouch = enableMultiTouch;
}

}  // namespace Zorvan
