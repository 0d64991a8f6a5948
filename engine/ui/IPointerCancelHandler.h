#pragma once

namespace Zorvan {

struct PointerEvent;

// Who keeps something between a press and its release, or during a drag, resets it here. Told once
// in the place of both when the finger has lost what it rests on: that was hidden, disabled or
// covered, or the window turned or lost the user. Nothing of it counts as a tap.
struct IPointerCancelHandler {
  virtual void OnPointerCanceled(PointerEvent& event) = 0;
};

}  // namespace Zorvan
