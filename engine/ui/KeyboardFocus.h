#pragma once

#include <vector>

#include "engine/core/SceneObject.h"

namespace Zorvan {

struct TypingEvent;

// Screens without a mouse: the tab key goes on to the next control that could be pressed, and the
// enter key or the space bar press the one it has reached.
class KeyboardFocus {
 public:
  // True when the event was meant for it, and not for a text field.
  bool Handle(const TypingEvent& event);
  // The user has pressed something; the frame goes.
  void End();

 private:
  static std::vector<SceneObject*> Controls();
  void Move(int step);
  void Press() const;
  void ShowFrame();

  Ref<SceneObject> _focused;
  Ref<SceneObject> _frame;
};

}  // namespace Zorvan
