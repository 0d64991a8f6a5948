#pragma once

#include <atomic>
#include <mutex>
#include <optional>
#include <span>
#include <vector>

namespace Zorvan {

// The latest samples of a voice, on their way from its thread to the main one. Whoever writes holds
// this, and not the component that reads it.
class VoiceRing {
 public:
  // Keeps the first channel, then applies the gain to the caller's block. Dropped while the ring
  // has no length.
  void Write(std::span<float> block, int channels);
  // The oldest first; none when nothing has come since the last call.
  std::optional<std::vector<float>> TakeIfNew();
  // Another length forgets what it holds.
  void SetLength(std::size_t length);

  std::atomic<float> Gain = 1;
  std::atomic<int> Rate = 48'000;

 private:
  std::mutex _mutex;
  std::vector<float> _samples;
  std::size_t _index = 0;
  bool _isDataReceived = false;
};

}  // namespace Zorvan
