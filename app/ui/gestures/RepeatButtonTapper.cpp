/*
 * Invokes a button's click event while the pointer stays down, first after LongPressDuration and
 * then at least RepeatInterval apart.
 */
#include "app/ui/gestures/RepeatButtonTapper.h"

#include "engine/core/App.h"
#include "engine/core/SceneObject.h"
#include "engine/ui/Button.h"

namespace Zorvan {

void RepeatButtonTapper::OnPointerDown(PointerEvent& event) {
  _isPressed = true;
  _pressedAt = App::Current().Time().RealTime();
}

void RepeatButtonTapper::OnEachFrame() {
  if (!_isPressed) return;
  const double now = App::Current().Time().RealTime();
  if (now < _pressedAt + LongPressDuration || now < _fireAt + RepeatInterval) return;
  auto* button = Get<Button>();
  if (!button->IsEnabled() || !button->IsInteractable()) return;
  // Set only when a click fires: a disabled button is asked again next frame.
  _fireAt = now;
  button->OnClick.Invoke();
}

}  // namespace Zorvan
