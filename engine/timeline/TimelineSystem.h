#pragma once

#include <cstdint>

#include "engine/core/EnabledList.h"

namespace Zorvan {

class TimelinePlayer;

// Gives all timelines of one app their turn in the frame, the outer ones first.
class TimelineSystem {
 public:
  static TimelineSystem& Current();
  TimelineSystem();

  EnabledList<TimelinePlayer> Players;

  // Another number after each turn of all.
  std::int64_t Round() const { return _round; }
  // Whose clips are being called.
  TimelinePlayer* MovingOn() const { return _movingOn; }
  void SkipTime();

 private:
  void MoveAllOn();
  static int DepthOf(const TimelinePlayer& player);

  double _lastTime = 0;
  std::int64_t _round = 1;
  Ref<TimelinePlayer> _movingOn;
};

}  // namespace Zorvan
