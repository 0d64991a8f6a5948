#pragma once

#include <functional>

namespace Zorvan {

class AppDriver;
class SceneObject;

// Presses controls as somebody does who has only the keys: the tab key goes there, the enter key
// presses, and the escape key leaves by the buttons that lead out.
class KeyboardHand {
 public:
  // All drivers press like this from then on. `canEscape` tells where the escape key has to press a
  // button that looks like a way out; by any other one the enter key leaves.
  static void Use(std::function<bool(const SceneObject& control)> canEscape = nullptr);
  static bool IsUsed();

  // The object that would take a tap. False where that takes a finger, such as a slider.
  static bool Press(AppDriver& app, SceneObject* control);
};

}  // namespace Zorvan
