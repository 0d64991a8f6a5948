#pragma once

#include <optional>
#include <vector>

#include "engine/core/SceneObject.h"
#include "engine/graphics/Rect.h"

namespace Zorvan {

struct TypingEvent;

// Screens without a mouse: the tab key goes on to the next control, notice or link that could be
// pressed, also where a list has to scroll for it, and the enter key or the space bar press it.
class KeyboardFocus {
 public:
  // True when the event was meant for it, and not for a text field.
  bool Handle(const TypingEvent& event);
  // The user has pressed something; the frame goes.
  void End();

 private:
  // A control, or one of the places on what is none.
  struct Stop {
    Ref<SceneObject> Object;
    int Number = 0;

    // On the screen; none when it can't be pressed any more.
    std::optional<Rect> Place() const;
    // Whether a finger there would hit it.
    bool IsOpen() const;
    bool operator==(const Stop&) const = default;
  };
  class Frame;

  static std::vector<Stop> Stops();
  void Move(int step);
  void Press();
  void ShowFrame();

  Stop _focused;
  // Each was pressed and lies below what that opened: there the keys go on when it has closed.
  std::vector<Stop> _openers;
  double _pressTime = 0;
  Ref<SceneObject> _frame;
};

}  // namespace Zorvan
