#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>

#include "engine/audio/AudioSource.h"
#include "engine/audio/AudioTaps.h"
#include "engine/audio/Limiter.h"

namespace Zorvan {

// Mixes all sources into 48 kHz stereo. Sources are driven on the main thread while the sound
// device's thread calls Mix.
class AudioMixer {
 public:
  static constexpr int Rate = 48'000;
  static constexpr int Channels = 2;
  // The most frames that are mixed in one go; what listens in on a source sees such blocks.
  static constexpr int BlockFrames = 256;

  struct Ears {
    Vector3 Place;
    Vector3 Right;
  };

  AudioMixer();
  ~AudioMixer();

  std::shared_ptr<AudioSource> CreateSource();
  // The group of all sources that are in no other.
  AudioGroup& Others();
  // An AudioListener keeps them up to date. Without any, no sound has a place.
  void SetEars(std::optional<Ears> ears);
  // What goes to the loudspeaker, block by block.
  AudioTaps<const float>& Output() { return _output; }

  // Fills the samples, left and right in turn, and moves all sources on by as many frames.
  void Mix(std::span<float> samples);
  // Moves all sources on unheard; costs the same for an hour as for a second. Streams, filters and
  // taps of the output still get the last second of it.
  void Skip(std::int64_t frames);

 private:
  friend class AudioSource;
  struct Shared;

  std::shared_ptr<Shared> _shared;
  Limiter _limiter;
  AudioTaps<const float> _output;
};

}  // namespace Zorvan
