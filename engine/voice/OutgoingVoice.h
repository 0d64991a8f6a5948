#pragma once

#include <cstdint>
#include <memory>
#include <mutex>
#include <span>
#include <vector>

#include "engine/audio/Limiter.h"
#include "engine/audio/Resampler.h"
#include "engine/voice/VoiceInfo.h"

namespace Zorvan {

class VoiceSender;

// Sees, and may change, each frame of an outgoing voice, on the capture thread.
template <class TSample>
class IVoiceProcessor {
 public:
  virtual ~IVoiceProcessor() = default;

  // Returns the frame to pass on, of the same length.
  virtual std::span<TSample> Process(std::span<TSample> frame) = 0;
};

// The user's own voice on its way out: cut into frames, amplified, processed and sent.
class OutgoingVoiceBase {
 public:
  OutgoingVoiceBase(int sourceRate, std::unique_ptr<VoiceSender> sender);
  virtual ~OutgoingVoiceBase();

  const VoiceInfo& Info() const { return _info; }
  // When this returns no processor is running, and nothing more is sent.
  void Stop();

 protected:
  void Take(std::span<const float> block);
  virtual void Process(std::span<float> frame) = 0;

  std::mutex _mutex;

 private:
  const VoiceInfo _info;
  std::unique_ptr<VoiceSender> _sender;
  Resampler _resampler;
  // What is too loud for the way is turned down, not cut off.
  Limiter _limiter;
  std::vector<float> _amplified;
  std::vector<float> _frame;
};

template <class TSample>
class OutgoingVoice : public OutgoingVoiceBase {
 public:
  using OutgoingVoiceBase::OutgoingVoiceBase;

  // Processors run in the order in which they came, also while nothing is transmitted.
  void AddPostProcessor(std::shared_ptr<IVoiceProcessor<TSample>> processor);
  // A block of the source.
  void Push(std::span<const TSample> block);

 private:
  void Process(std::span<float> frame) override;

  std::vector<std::shared_ptr<IVoiceProcessor<TSample>>> _processors;
  std::vector<float> _block;
  std::vector<TSample> _frame;
};

using OutgoingVoiceFloat = OutgoingVoice<float>;
using OutgoingVoiceShort = OutgoingVoice<std::int16_t>;

}  // namespace Zorvan
