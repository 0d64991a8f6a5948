#pragma once

namespace Zorvan {

// The main component or the parameters of a scene to which nobody comes back: the avatar editor, the
// user's own open room, which has closed when they have left, or a show that has ended.
struct EndsWhenLeft {
  virtual ~EndsWhenLeft() = default;
  virtual bool IsOver() const = 0;
};

}  // namespace Zorvan
