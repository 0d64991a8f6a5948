#pragma once

#include "engine/core/Stream.h"

namespace Zorvan {

// The keyboard on the phone's screen. The window asks it whether text is wanted, and where; the
// device, or a test, tells how much of the screen it covers.
class ScreenKeyboard {
 public:
  static ScreenKeyboard& Current();

  void Show() {
    _isWanted = true;
    ++_fields;
  }
  void Hide() { _isWanted = false; }
  bool IsWanted() const { return _isWanted; }
  // Another number for each field that wants text: what was being composed in the one before is
  // over.
  int Field() const { return _isWanted ? _fields : 0; }

  // In screen pixels, 0 while it is hidden.
  ObservableValue<float>& Height() { return _height; }

 private:
  bool _isWanted = false;
  int _fields = 0;
  ObservableValue<float> _height;
};

}  // namespace Zorvan
