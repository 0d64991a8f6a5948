/*
 * Turns one steadily growing device time, or a time set by hand, into the clocks of the app.
 * BeginFrame measures the delta that game and unscaled time add up, and TakePhysicsSteps saves up
 * the same delta, so it belongs after BeginFrame and once in a frame. Real time skips all this and
 * is read afresh at each call.
 */
#include "engine/core/Clock.h"

#include <algorithm>
#include <chrono>
#include <ctime>

namespace Zorvan {

namespace {

// A stalled frame must not throw everything that moves to its end.
constexpr double LongestFrame = 0.33;

}  // namespace

Clock::Clock() {
  _start = DeviceTime();
  _lastFrame = _start;
}

double Clock::DeviceTime() const {
  if (_manual) return _manualTime;
  timespec time{};
  clock_gettime(CLOCK_BOOTTIME, &time);
  return static_cast<double>(time.tv_sec) + static_cast<double>(time.tv_nsec) * 1e-9;
}

double Clock::RealTime() const { return DeviceTime() - _start; }

double Clock::Now(TimeKind kind) const {
  switch (kind) {
    case TimeKind::Game: return _gameTime;
    case TimeKind::Unscaled: return _unscaledTime;
    case TimeKind::Real: return RealTime();
  }
  return 0;
}

DateTime Clock::WallClock() const {
  if (_manual) return _manualWallStart.AddSeconds(_manualTime - _manualWallBase);
  const auto now = std::chrono::system_clock::now().time_since_epoch();
  const auto milliseconds = std::chrono::duration_cast<std::chrono::milliseconds>(now).count();
  return DateTime::FromUnixMilliseconds(milliseconds, DateTime::Kind::Local);
}

void Clock::SetManual(DateTime wallClock) {
  _manual = true;
  // Each run begins at the same time, however long the start took.
  _start = _lastFrame = _manualTime = 0;
  SetWallClock(wallClock);
}

void Clock::SetWallClock(DateTime wallClock) {
  _manualWallStart = wallClock;
  _manualWallBase = _manualTime;
}

void Clock::Advance(double seconds) { _manualTime += seconds; }

void Clock::BeginFrame() {
  const double now = DeviceTime();
  _delta = std::max(0.0, now - _lastFrame);
  // Time stepped by hand is not cut: advancing by an hour gives one frame of 3600 seconds.
  if (!_manual) _delta = std::min(_delta, LongestFrame);
  _lastFrame = now;
  ++_frame;
  _unscaledTime += _delta;
  _gameTime += _delta * TimeScale;
}

int Clock::TakePhysicsSteps(int most) {
  _physicsTime += _delta * TimeScale;
  // The small addition makes a quotient such as 2.9999999 count as 3 steps; the remainder may then
  // fall just below 0, hence the max below.
  const int steps = static_cast<int>(_physicsTime / PhysicsDelta + 1e-6);
  _physicsTime = std::max(0.0, _physicsTime - steps * PhysicsDelta);
  // Steps beyond the limit are dropped, not saved: 0.33 seconds at 0.02 are 16 steps, and with a
  // limit of 5 only 0.01 seconds stay for later.
  return std::min(steps, most);
}

void Clock::SkipPause() { _lastFrame = DeviceTime(); }

}  // namespace Zorvan
