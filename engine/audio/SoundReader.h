#pragma once

#include <cstdint>
#include <span>

namespace Zorvan {

struct SoundFormat {
  int Frames = 0;
  int Channels = 0;
  int Rate = 0;
};

// Reads a compressed sound at any place. One thread at a time.
class ISoundReader {
 public:
  virtual ~ISoundReader() = default;

  virtual SoundFormat Format() const = 0;
  // Whole frames, interleaved, from this one on. Damaged parts are silent.
  virtual void Read(std::span<float> samples, std::int64_t frame) = 0;
};

}  // namespace Zorvan
