#pragma once

#include "app/world/interactables/KeyChoice.h"
#include "engine/core/Task.h"

namespace Zorvan {

class Button;

// The key E talks to whoever is nearest, and goes on in the talk: the world's people have no frame
// that the tab key could reach. Works of art and other things that it begins stand in the same list
// (ITalkKeyTarget).
class TalkKey : public Component {
 public:
  // Not in a text, and not under a dialog.
  static bool WentDown();
  // The same where it would begin something: not right after it has gone on with something. Whoever
  // presses once too often at the end does not begin again.
  static bool Begins();
  static void GoesOn();
  static bool IsResting();
  // Presses the button, as a finger would: not where something lies over it.
  static void Press(Button& button);
  // The same while a line or a note is open: there the enter key goes on too, as in a dialog.
  static bool LeadsOn();
  static void PressNext(Button& next);
  // What a tap begins, begins here too: after a no to it the key goes on to the next.
  Task<> BeginAsync(Ref<Component> target);

 protected:
  void OnEachFrame() override;

 private:
  KeyChoice<Component> _choice;
};

}  // namespace Zorvan
