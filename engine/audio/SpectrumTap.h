#pragma once

#include <memory>
#include <mutex>
#include <vector>

namespace Zorvan {

class AudioSource;

// Listens to the left channel of a source, and tells the spectrum of what it played last.
class SpectrumTap {
 public:
  // `bins` is a power of two.
  SpectrumTap(AudioSource& source, int bins);

  std::vector<float> Spectrum() const;

 private:
  struct Ring {
    std::mutex Mutex;
    std::vector<float> Samples;
    std::size_t Next = 0;
  };

  // The source may go before its tap, or after it.
  std::shared_ptr<Ring> _ring = std::make_shared<Ring>();
};

}  // namespace Zorvan
