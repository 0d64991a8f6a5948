#pragma once

#include <functional>
#include <span>
#include <string>

namespace Zorvan {

// Where an outgoing voice gets its sound. It is an AudioPushSource of float or 16-bit samples.
class AudioSourceDescription {
 public:
  virtual ~AudioSourceDescription() = default;

  virtual int SamplingRate() const = 0;
  // 1 or 2.
  virtual int Channels() const = 0;
  // Empty when the source can be used.
  virtual std::string Error() const { return {}; }
};

template <class TSample>
class AudioPushSource : public AudioSourceDescription {
 public:
  using BlockCallback = std::function<void(std::span<const TSample> block)>;

  // Takes the place of the callback before it. It runs on the source's thread, with interleaved
  // blocks of any length that are good only during the call.
  virtual void SetCallback(BlockCallback callback) = 0;
};

}  // namespace Zorvan
