#pragma once

#include <memory>
#include <string>

#include "engine/audio/AudioTaps.h"

namespace Zorvan {

// Samples as they were heard, and by how much they are meant to be amplified.
struct AudioBlock {
  std::span<const float> Samples;
  float Gain = 1;
};

class IAudioFilterRecordable {
 public:
  // One block in each call, on the sound thread; its samples are good only during the call.
  using BlockStream = AudioTaps<const AudioBlock>;

  virtual ~IAudioFilterRecordable() = default;
  virtual std::shared_ptr<BlockStream> AudioBlockStream() const = 0;
  virtual std::string Id() const = 0;
  virtual int Channels() const = 0;
};

}  // namespace Zorvan
