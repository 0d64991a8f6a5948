#pragma once

#include <algorithm>
#include <atomic>
#include <memory>

namespace Zorvan {

// Sounds that are turned up and down together: each is as loud as its group is at the moment,
// whenever it begins. Copies stand for the same group.
class AudioGroup {
 public:
  explicit AudioGroup(float volume = 1) { SetVolume(volume); }

  // Above 1 amplifies.
  void SetVolume(float volume) { *_volume = std::max(volume, 0.f); }
  float Volume() const { return *_volume; }

 private:
  std::shared_ptr<std::atomic<float>> _volume = std::make_shared<std::atomic<float>>();
};

}  // namespace Zorvan
