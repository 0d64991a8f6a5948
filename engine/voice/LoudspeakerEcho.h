#pragma once

#include "engine/audio/AudioTaps.h"
#include "engine/voice/EchoCanceller.h"

namespace Zorvan {

// What comes back from the loudspeakers into the microphone, for whoever needs a recording without.
class LoudspeakerEcho {
 public:
  explicit LoudspeakerEcho(AudioTaps<const float>& loudspeakers,
                           EchoCanceller::Use use = EchoCanceller::Use::Speech)
      : _canceller(use),
        _loudspeakers(loudspeakers),
        _tap(loudspeakers.Add(
            [this](std::span<const float> samples) { _canceller.OnPlayed(samples); })) {}
  ~LoudspeakerEcho() { _loudspeakers.Remove(_tap); }
  LoudspeakerEcho(const LoudspeakerEcho&) = delete;

  // A block of the microphone, on the capture thread.
  void TakeOutOf(std::span<float> block) { _canceller.Clean(block); }

 private:
  EchoCanceller _canceller;
  AudioTaps<const float>& _loudspeakers;
  int _tap;
};

}  // namespace Zorvan
