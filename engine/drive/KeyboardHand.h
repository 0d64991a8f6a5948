#pragma once

namespace Zorvan {

class AppDriver;
class SceneObject;

// Presses controls as somebody does who has only the keys: the tab key goes there, the enter key
// presses, and the escape key leaves by the buttons that lead out.
class KeyboardHand {
 public:
  // All drivers press like this from then on.
  static void Use();
  static bool IsUsed();

  // The object that would take a tap. False where that takes a finger, such as a slider.
  static bool Press(AppDriver& app, SceneObject* control);
};

}  // namespace Zorvan
