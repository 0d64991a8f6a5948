#pragma once

namespace Zorvan {

// A scene's parameters that lead nowhere once the user has left, such as those of their own open
// room: nobody comes back to it.
struct EndsWhenLeft {
  virtual ~EndsWhenLeft() = default;
  virtual bool IsOver() const = 0;
};

}  // namespace Zorvan
