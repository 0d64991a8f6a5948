#pragma once

#include <atomic>
#include <optional>

namespace Zorvan {

// The moments in which a sound device had nothing to play, because it was given its blocks too late.
// Many are those that follow each other; a few in an evening happen to every machine.
class SoundHoles {
 public:
  void BeginAnew() {
    SkipPause();
    _count = 0;
  }
  void SkipPause() { _lastBlock.reset(); }

  // Before each block, with its length. The device has one more to play while it waits for the next.
  void OnBlock(double now, double seconds) {
    if (_lastBlock && now - *_lastBlock > 2 * seconds) {
      if (now - _lastHole > LongestBetween) _count = 0;
      _lastHole = now;
      ++_count;
    }
    _lastBlock = now;
  }

  // Also from another thread than the device's.
  bool AreMany() const { return _count >= Many; }

 private:
  static constexpr int Many = 4;
  static constexpr double LongestBetween = 60;

  std::optional<double> _lastBlock;
  double _lastHole = 0;
  std::atomic<int> _count = 0;
};

}  // namespace Zorvan
