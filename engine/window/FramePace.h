#pragma once

#include <chrono>
#include <memory>
#include <vector>

#include "engine/graphics/Rect.h"
#include "engine/math/Vector3.h"

namespace Zorvan {

struct Frame;
class Viewpoint;

// How often a window shows a picture. Who stands still, or works in another window, does with
// fewer; without a graphics card each of them costs a good part of a core.
class FramePace {
 public:
  using Clock = std::chrono::steady_clock;
  static constexpr std::chrono::microseconds BusyFrameTime{16'667};

  // The user did something, or something moved.
  void Stir() { _lastStir = Clock::now(); }
  void SetFocused(bool hasFocus) { _hasFocus = hasFocus; }
  // Out of sight nothing is drawn, but the app goes on.
  void SetPutAway(bool isPutAway) { _isPutAway = isPutAway; }
  bool IsPutAway() const { return _isPutAway; }

  // From where the next picture of the world is taken, and then what it is made from.
  void Follow(const std::vector<Viewpoint>& views);
  void Follow(const std::vector<std::shared_ptr<const Frame>>& world);
  // Somebody who stops only to turn is still on the way.
  bool IsViewMoving() const { return Clock::now() - _lastMove < RestTime; }
  std::chrono::microseconds FrameTime(bool isSoftware) const;
  // Whether so much of the canvases changes that something slides or fades.
  static bool IsLarge(const std::vector<Rect>& changes);

 private:
  static constexpr std::chrono::milliseconds RestTime{250};

  // Frames a second.
  int Rate(bool isSoftware) const;

  // Where each camera is and where it looks; where each part of a character is.
  std::vector<Vector3> _views, _bodies;
  Clock::time_point _lastStir = Clock::now(), _lastWalk = _lastStir, _lastMove;
  bool _hasFocus = true;
  bool _isPutAway = false;
};

}  // namespace Zorvan
