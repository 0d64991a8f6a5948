#pragma once

#include <functional>
#include <mutex>
#include <span>
#include <utility>
#include <vector>

namespace Zorvan {

// Those who listen in on a run of samples, on whatever thread that comes.
template <class TSample>
class AudioTaps {
 public:
  using Tap = std::function<void(std::span<TSample> samples)>;

  // The number takes it back; 0 stands for none.
  int Add(Tap tap) {
    const std::lock_guard lock(_mutex);
    _taps.emplace_back(++_lastId, std::move(tap));
    return _lastId;
  }
  // When this returns the tap isn't running, and never runs again.
  void Remove(int id) {
    const std::lock_guard lock(_mutex);
    std::erase_if(_taps, [id](const auto& tap) { return tap.first == id; });
  }
  bool IsEmpty() const {
    const std::lock_guard lock(_mutex);
    return _taps.empty();
  }
  void Run(std::span<TSample> samples) {
    const std::lock_guard lock(_mutex);
    for (const auto& [id, tap] : _taps) tap(samples);
  }

 private:
  mutable std::mutex _mutex;
  std::vector<std::pair<int, Tap>> _taps;
  int _lastId = 0;
};

}  // namespace Zorvan
