#pragma once

#include <string>

#include "engine/core/Stream.h"
#include "engine/device/DeviceScreen.h"
#include "engine/graphics/Rect.h"

namespace Zorvan {

// The picture area of the app in pixels. A window drives it; without one it is whatever it was set
// to, and everything works the same.
// A phone is turned; a window stays as the user made it, and a screen that lies otherwise stands in
// its middle.
class Screen {
 public:
  static Screen& Current();

  int Width() const { return _width; }
  int Height() const { return _height; }
  bool IsLandscape() const { return _width > _height; }
  ScreenOrientation Orientation() const { return _orientation; }
  // Free of notches and bars, from the lower left.
  Rect SafeArea() const;

  // A wide size turns the orientation to landscape, a tall one to portrait.
  void Resize(int width, int height);
  void Turn(ScreenOrientation orientation);

  // While a window shows the screen, the size above is the window's.
  void SetInWindow(bool isInWindow) { _isInWindow = isInWindow; }
  // Whether it was turned against the shape of its window, of which it then fills only a part.
  bool IsInset() const { return _width != _roomWidth || _height != _roomHeight; }
  // Its upper left corner in the window.
  int Left() const { return (_roomWidth - _width) / 2; }
  int Top() const { return (_roomHeight - _height) / 2; }

  // On: what the app shows lies one way only, and another shape of the window does not turn it.
  void SetHeld(bool isHeld) { _isHeld = isHeld; }
  bool IsHeld() const { return _isHeld; }

  // Widths of the unsafe edges.
  void SetInsets(float left, float top, float right, float bottom);
  Stream<Unit>& OnChanged() { return _onChanged; }

 private:
  // Takes the room as far as the orientation allows.
  void Fit();

  int _width = 1080;
  int _height = 1920;
  int _roomWidth = 1080;
  int _roomHeight = 1920;
  bool _isInWindow = false;
  bool _isHeld = false;
  ScreenOrientation _orientation = ScreenOrientation::Portrait;
  float _insets[4] = {};
  Subject<Unit> _onChanged;
};

}  // namespace Zorvan
