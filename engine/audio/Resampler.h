#pragma once

#include <span>
#include <vector>

namespace Zorvan {

// Brings a run of interleaved samples from one rate to another, block by block.
class Resampler {
 public:
  Resampler(int fromRate, int toRate, int channels);
  ~Resampler();
  Resampler(const Resampler&) = delete;

  // Good until the next call.
  std::span<const float> Convert(std::span<const float> samples);

 private:
  void* _state = nullptr;
  double _ratio;
  int _channels;
  std::vector<float> _converted;
};

}  // namespace Zorvan
