/*
 * Measures the first touch's horizontal way from where it began and reports at most one page step
 * for each touch.
 */
#include "app/ui/ScreenSwipe.h"

#include <cmath>

#include "engine/input/Input.h"

namespace Zorvan {

namespace {
constexpr float SwipeDistance = 100;
}

int ScreenSwipe::PagesToTurn() {
  const auto& touches = Input::Current().Touches();
  if (touches.empty()) return 0;
  const Touch& touch = touches.front();
  if (touch.Phase == TouchPhase::Began) {
    _start = touch.Position.X;
    _isSpent = false;
  }
  const float way = touch.Position.X - _start;
  if (touch.Phase != TouchPhase::Moved || _isSpent || std::abs(way) < SwipeDistance) return 0;
  // Otherwise a long swipe would turn a page in every frame it moves.
  _isSpent = true;
  return way < 0 ? 1 : -1;
}

}  // namespace Zorvan
