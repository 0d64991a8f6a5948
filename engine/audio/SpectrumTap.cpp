/*
 * Keeps the latest samples of a source in a ring that a filter fills, and puts them in order of
 * time for SpectrumOf.
 */
#include "engine/audio/SpectrumTap.h"

#include <algorithm>

#include "engine/audio/AudioMixer.h"
#include "engine/audio/Spectrum.h"

namespace Zorvan {

SpectrumTap::SpectrumTap(AudioSource& source, int bins) {
  // Two samples for each bin, as SpectrumOf gives back half as many as it gets.
  _ring->Samples.resize(2 * bins);
  source.AddFilter([weak = std::weak_ptr(_ring)](std::span<float> block) {
    const auto ring = weak.lock();
    if (!ring) return;
    const std::lock_guard lock(ring->Mutex);
    for (std::size_t i = 0; i < block.size(); i += AudioMixer::Channels) {
      ring->Samples[ring->Next] = block[i];
      ring->Next = (ring->Next + 1) % ring->Samples.size();
    }
  });
}

std::vector<float> SpectrumTap::Spectrum() const {
  std::vector<float> samples(_ring->Samples.size());
  {
    // Held only for the copy, so that the filter needn't wait for the transform.
    const std::lock_guard lock(_ring->Mutex);
    std::ranges::rotate_copy(_ring->Samples, _ring->Samples.begin() + _ring->Next, samples.begin());
  }
  return SpectrumOf(samples);
}

}  // namespace Zorvan
