#pragma once

#include <cstdint>
#include <optional>

#include "engine/time/DateTime.h"

namespace Zorvan {

enum class TimeKind {
  Game,      // stands still while the app is in the background, follows the time scale
  Unscaled,  // like game time without the scale
  Real       // since start, goes on while the device sleeps
};

// The clocks of one app. They read the device until a test sets them by hand.
class Clock {
 public:
  Clock();

  std::int64_t FrameNumber() const { return _frame; }
  // Seconds since the last frame.
  float Delta() const { return static_cast<float>(_delta * TimeScale); }
  float UnscaledDelta() const { return static_cast<float>(_delta); }
  double GameTime() const { return _gameTime; }
  double UnscaledTime() const { return _unscaledTime; }
  double RealTime() const;
  double Now(TimeKind kind) const;
  // The device's own clock, in its own zone.
  DateTime WallClock() const;

  double TimeScale = 1;
  double PhysicsDelta = 0.02;

  // From now on time passes only by Advance; tests step hours in milliseconds.
  void SetManual(DateTime wallClock = DateTime(2026, 4, 1, 12, 0, 0, 0, DateTime::Kind::Local));
  bool IsManual() const { return _manual; }
  void SetWallClock(DateTime wallClock);
  void Advance(double seconds);

  void BeginFrame();
  // The time that passed in the background is no frame's delta.
  void SkipPause();
  // How many physics steps the time since the last call is worth.
  int TakePhysicsSteps(int most);

 private:
  double DeviceTime() const;

  std::int64_t _frame = 0;
  double _delta = 0;
  double _gameTime = 0;
  double _unscaledTime = 0;
  double _physicsTime = 0;
  double _start = 0;
  double _lastFrame = 0;
  bool _manual = false;
  double _manualTime = 0;
  DateTime _manualWallStart;
  double _manualWallBase = 0;
};

}  // namespace Zorvan
