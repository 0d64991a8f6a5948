#pragma once

namespace Zorvan {

// Tells a tap from a press that is held.
class LongPress {
 public:
  void Begin() { _isPressing = true; }
  // True when it has been held for another interval; unless it repeats, only once.
  bool Advance(float seconds, float interval, bool repeats = false) {
    if (!_isPressing) return false;
    _seconds += seconds;
    if (_seconds < interval) return false;
    // What is left over counts for the next one, so that the pace doesn't depend on the frames.
    _seconds -= interval;
    _isPressing = repeats;
    return _wasLong = true;
  }
  bool IsTap() const { return _isPressing && !_wasLong; }
  bool WasLong() const { return _wasLong; }
  void End() { *this = {}; }

 private:
  float _seconds = 0;
  bool _isPressing = false;
  bool _wasLong = false;
};

}  // namespace Zorvan
