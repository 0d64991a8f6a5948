#pragma once

#include <cstdint>

namespace Zorvan {

// For work that others can make as long as they like: a frame does a part of it, and the next one goes
// on. Where the clock is stepped by hand, the work takes no time and is done at once.
//   while (_share.IsLeft() && HasMore()) ReadNext();
class FrameShare {
 public:
  bool IsLeft();

 private:
  // Since when which frame works.
  double _begin = 0;
  std::int64_t _frame = -1;
};

}  // namespace Zorvan
