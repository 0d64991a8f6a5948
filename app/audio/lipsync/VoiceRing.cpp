/*
 * Passes samples between threads through a ring of set length, under a mutex; new ones overwrite
 * the oldest.
 */
#include "app/audio/lipsync/VoiceRing.h"

#include <algorithm>
#include <utility>

namespace Zorvan {

void VoiceRing::Write(std::span<float> block, int channels) {
  {
    const std::lock_guard lock(_mutex);
    // A ring without length must leave here, as the modulo below would divide by zero.
    if (_samples.empty() || block.empty()) return;
    for (std::size_t i = 0; i < block.size(); i += std::max(channels, 1)) {
      _samples[_index] = block[i];
      _index = (_index + 1) % _samples.size();
    }
    _isDataReceived = true;
  }
  if (const float gain = Gain; gain != 1) {
    for (float& sample : block) sample *= gain;
  }
}

std::optional<std::vector<float>> VoiceRing::TakeIfNew() {
  const std::lock_guard lock(_mutex);
  if (!std::exchange(_isDataReceived, false)) return std::nullopt;
  std::vector<float> samples(_samples.size());
  // _index is the next slot to be overwritten, hence the oldest: 1 to 6 written to a ring of four
  // lie as 5, 6, 3, 4 and come out as 3, 4, 5, 6.
  std::ranges::rotate_copy(_samples, _samples.begin() + _index, samples.begin());
  return samples;
}

void VoiceRing::SetLength(std::size_t length) {
  const std::lock_guard lock(_mutex);
  if (length == _samples.size()) return;
  _samples.assign(length, 0);
  _index = 0;
  _isDataReceived = false;
}

}  // namespace Zorvan
