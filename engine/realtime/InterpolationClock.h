#pragma once

#include <array>
#include <cstddef>

namespace Zorvan {

// Tells which moment of a writer's clock to show: far enough back that the next value has come
// although it is late or some before it were lost, and without ever jumping for a small change. When
// no value comes for a moment it waits for the next, and then catches up.
class InterpolationClock {
 public:
  void OnArrival(double writtenAt, double now);
  void Advance(double now);
  double ShownTime() const { return _now - _lag; }

 private:
  double WantedLag() const;
  void CatchUp(double seconds);
  void WaitForNext();

  // By how much the last values came after their time, the difference of the clocks included.
  std::array<double, 40> _lateness{};
  std::size_t _arrivals = 0;
  double _newest = 0;
  double _wantedLag = 0;
  double _lag = 0;
  double _now = 0;
};

}  // namespace Zorvan
