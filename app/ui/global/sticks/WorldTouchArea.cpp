/*
 * Follows one finger at a time that came down outside the UI, and turns its touches into presses
 * and lifts for the click listener on the same object. While that finger moves, its way is written
 * to the right stick to turn the view. _press lives from the touch's beginning to its end and
 * keeps other fingers out.
 */
#include "app/ui/global/sticks/WorldTouchArea.h"

#include "app/core/MainSystem.h"
#include "app/core/input/InputManager.h"
#include "app/ui/gestures/PointerClickListener.h"
#include "engine/input/Input.h"
#include "engine/ui/EventSystem.h"

namespace Zorvan {

namespace {

constexpr float LookFactor = 0.5f;

}  // namespace

void WorldTouchArea::OnEachFrame() {
  const EventSystem& events = EventSystem::Current();
  auto* listener = Get<PointerClickListener>();
  Vector2 look;
  for (const Touch& touch : Input::Current().Touches()) {
    if (!_press && touch.Phase == TouchPhase::Began && !events.IsOverUi(touch.Finger)) {
      _press = {
          .Finger = touch.Finger, .Position = touch.Position, .PressPosition = touch.Position};
      listener->OnPointerDown(*_press);
    }
    if (!_press || _press->Finger != touch.Finger) continue;

    _press->Position = touch.Position;
    _press->Delta = touch.Delta;
    // Once a drag, it stays one, even if the finger comes back to where it was pressed.
    _press->IsDragging |= (touch.Position - _press->PressPosition).Length() >= events.DragWay();
    const bool isMouse = Input::Current().HasMouse() && touch.Finger == Input::MouseFinger;
    if (touch.IsDown()) {
      // The mouse is left out here, as it turns the view by itself.
      if (TurnsView && !isMouse) look = touch.Delta * LookFactor;
      continue;
    }
    // Empties _press before the listener is called, so the next finger can be taken whatever the
    // listener does.
    PointerEvent release = *std::exchange(_press, std::nullopt);
    // A dialog may have come over the world meanwhile.
    if (touch.Phase == TouchPhase::Ended && !events.ObjectAt(touch.Position))
      listener->OnPointerUp(release);
  }
  // A press whose end was not seen would otherwise block all later ones.
  if (Input::Current().FingersDown() == 0) _press.reset();
  Look(look);
}

void WorldTouchArea::OnDisabled() {
  _press.reset();
  Look({});
}

// The right stick is a gamepad's too: it is only written while a finger is at work.
void WorldTouchArea::Look(Vector2 delta) {
  // The frame after the last movement still writes, once, a zero that stops the turning. After
  // that the stick is left to others.
  const bool wasLooking = std::exchange(_isLooking, delta != Vector2{});
  if (!wasLooking && !_isLooking) return;
  const Ref<MainSystem> main = MainSystem::Instance();
  if (main && main->InputManager) main->InputManager->Actions().RightStick = delta;
}

}  // namespace Zorvan
