/*
 * Keeps the room that is available, the orientation, and the picture size that follows from both.
 * Resize and Turn change the first two, then call Fit for the third and publish only afterwards,
 * so listeners read the finished size. Outside a window the picture is the whole room; inside one
 * it may be a strip of it.
 */
#include "engine/window/Screen.h"

#include <algorithm>
#include <utility>

#include "engine/core/AppStatic.h"

namespace Zorvan {

namespace {

// The proportions of a screen that stands in a window of another shape.
constexpr int ShortSide = 9, LongSide = 16;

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
  // At least one pixel, so the sides never become 0.
  width = std::max(width, 1);
  height = std::max(height, 1);
  if (width == _roomWidth && height == _roomHeight) return;
  const bool wasWide = _roomWidth > _roomHeight;
  const bool isWide = width > height;
  _roomWidth = width;
  _roomHeight = height;
  // In a window the orientation changes only when the shape passes between wide and tall: from
  // 1200x800 to 1300x800 a screen turned to portrait stays so.
  const bool follows = !_isInWindow || (isWide != wasWide && !_isHeld);
  // A landscape that already suits is kept, whether left or right.
  if (follows && IsLandscapeName(_orientation) != isWide) {
    _orientation = isWide ? ScreenOrientation::LandscapeLeft : ScreenOrientation::Portrait;
  }
  Fit();
  _onChanged.Publish();
}

void Screen::Turn(ScreenOrientation orientation) {
  if (orientation == ScreenOrientation::Unknown || orientation == ScreenOrientation::AutoRotation ||
      orientation == _orientation) {
    return;
  }
  _orientation = orientation;
  const bool fits = IsLandscapeName(orientation) == (_roomWidth > _roomHeight);
  // Without a window the room itself turns, from 1080x1920 to 1920x1080.
  if (!fits && !_isInWindow) std::swap(_roomWidth, _roomHeight);
  Fit();
  _onChanged.Publish();
}

void Screen::Fit() {
  _width = _roomWidth;
  _height = _roomHeight;
  const bool isLandscape = IsLandscapeName(_orientation);
  // A square room counts as tall.
  if (!_isInWindow || isLandscape == (_roomWidth > _roomHeight)) return;
  if (isLandscape) {
    _height = std::max(_roomWidth * ShortSide / LongSide, 1);
  } else {
    // Portrait in a window of 1920x1080 gets the full height and a width of 607.
    _width = std::max(_roomHeight * ShortSide / LongSide, 1);
  }
}

void Screen::SetInsets(float left, float top, float right, float bottom) {
  const float insets[] = {left, top, right, bottom};
  std::ranges::copy(insets, _insets);
  _onChanged.Publish();
}

}  // namespace Zorvan
