/*
 * Keeps a running peak of a sample stream for readers on other threads. Calculate must have one
 * caller at a time, as _head is a plain int; the peak is stored once per block in an atomic.
 */
#pragma once

#include <algorithm>
#include <atomic>
#include <cmath>
#include <cstdint>
#include <span>

namespace Zorvan {

class ILoudnessMeter {
 public:
  virtual ~ILoudnessMeter() = default;
  // On any thread.
  virtual float Loudness() const = 0;
};

// The peak, from 0 to 1, since the beginning of a window of so many samples.
template <class TSample>
class LoudnessMeter : public ILoudnessMeter {
 public:
  explicit LoudnessMeter(int bufferSize) : _window(std::max(bufferSize, 1)) {}

  float Loudness() const override { return _loudness; }
  void Calculate(std::span<const TSample> block) {
    constexpr float full = std::is_same_v<TSample, float> ? 1 : 32767;
    float peak = _loudness;
    for (const TSample sample : block) {
      // Windows do not follow blocks: the peak carries over from the block before and falls to 0
      // wherever _head wraps.
      peak = _head == 0 ? 0 : std::max(peak, std::abs(static_cast<float>(sample)) / full);
      _head = (_head + 1) % _window;
    }
    _loudness = peak;
  }

 private:
  const int _window;
  int _head = 0;
  std::atomic<float> _loudness = 0;
};

using LoudnessMeterFloat = LoudnessMeter<float>;
using LoudnessMeterShort = LoudnessMeter<std::int16_t>;

}  // namespace Zorvan
