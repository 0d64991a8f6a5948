#pragma once

#include <string>

#include "engine/core/Stream.h"
#include "engine/device/DeviceScreen.h"
#include "engine/graphics/Rect.h"

namespace Zorvan {

// The picture area of the app in pixels. A window drives it; without one it is whatever it was set
// to, and everything works the same.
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
  // Widths of the unsafe edges.
  void SetInsets(float left, float top, float right, float bottom);
  Stream<Unit>& OnChanged() { return _onChanged; }

 private:
  int _width = 1080;
  int _height = 1920;
  ScreenOrientation _orientation = ScreenOrientation::Portrait;
  float _insets[4] = {};
  Subject<Unit> _onChanged;
};

}  // namespace Zorvan
