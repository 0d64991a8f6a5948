#include "engine/window/Screen.h"

#include <algorithm>
#include <utility>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

bool IsLandscapeName(ScreenOrientation orientation) {
  return orientation == ScreenOrientation::LandscapeLeft ||
         orientation == ScreenOrientation::LandscapeRight;
}

}  // namespace

Screen& Screen::Current() {
  static AppStatic<Screen> screen;
  return *screen;
}

Rect Screen::SafeArea() const {
  const auto [left, top, right, bottom] = _insets;
  return {left, bottom, _width - left - right, _height - top - bottom};
}

void Screen::Resize(int width, int height) {
  width = std::max(width, 1);
  height = std::max(height, 1);
  if (width == _width && height == _height) return;
  _width = width;
  _height = height;
  if (IsLandscapeName(_orientation) != IsLandscape()) {
    _orientation = IsLandscape() ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
  }
  _onChanged.Publish();
}

void Screen::Turn(ScreenOrientation orientation) {
  if (orientation == ScreenOrientation::Unknown || orientation == ScreenOrientation::AutoRotation ||
      orientation == _orientation) {
    return;
  }
  _orientation = orientation;
  if (IsLandscapeName(orientation) != IsLandscape()) std::swap(_width, _height);
  _onChanged.Publish();
}

void Screen::SetInsets(float left, float top, float right, float bottom) {
  const float insets[] = {left, top, right, bottom};
  std::ranges::copy(insets, _insets);
  _onChanged.Publish();
}

}  // namespace Zorvan
