#pragma once

namespace Zorvan {

// Turns pages by swipes anywhere on the screen: one page for a touch, after a way of 100 pixels.
class ScreenSwipe {
 public:
  // To be asked in every frame. 1 after a swipe to the left, which leads to the next page, -1 after
  // one to the right, else 0.
  int PagesToTurn();

 private:
  float _start = 0;
  bool _isSpent = false;
};

}  // namespace Zorvan
