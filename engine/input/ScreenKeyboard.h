#pragma once

#include "engine/core/Stream.h"

namespace Zorvan {

// The keyboard on the phone's screen. The window asks it whether text is wanted; the device, or a
// test, tells how much of the screen it covers.
class ScreenKeyboard {
 public:
  static ScreenKeyboard& Current();

  void Show() { _isWanted = true; }
  void Hide() { _isWanted = false; }
  bool IsWanted() const { return _isWanted; }

  // In screen pixels, 0 while it is hidden.
  ObservableValue<float>& Height() { return _height; }

 private:
  bool _isWanted = false;
  ObservableValue<float> _height;
};

}  // namespace Zorvan
