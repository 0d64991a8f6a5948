#pragma once

#include <atomic>

#include "engine/core/App.h"

namespace Zorvan {

// The clock of a city whose own threads ask for the time, as behind real sockets. It runs with the app
// that is out in that city, and stands still while there is none.
class TownClock {
 public:
  DateTime Now() const { return _start + TimeSpan{_passed}; }

  // The app's device shows the same time. The clock must outlive it.
  void RunWith(App& app) {
    Clock& device = app.Time();
    device.SetWallClock(Now().ToLocal());
    app.OnPhase(FramePhase::Input, [this, &device, before = _passed.load(), since = device.RealTime()] {
      _passed = before + TimeSpan::FromSeconds(device.RealTime() - since).Ticks;
    });
  }

 private:
  const DateTime _start = DateTime(2026, 4, 1, 12, 0, 0, 0, DateTime::Kind::Local).ToUtc();
  std::atomic<std::int64_t> _passed = 0;
};

}  // namespace Zorvan
