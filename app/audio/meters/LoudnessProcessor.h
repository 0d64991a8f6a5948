#pragma once

#include "app/audio/meters/LoudnessMeter.h"
#include "engine/voice/OutgoingVoice.h"

namespace Zorvan {

// Measures an outgoing voice, a tenth of a second at a time.
template <class TSample>
class LoudnessProcessor : public IVoiceProcessor<TSample> {
 public:
  LoudnessProcessor(int samplingRate, int numChannels) : _meter(samplingRate * numChannels / 10) {}

  const ILoudnessMeter& LoudnessMeter() const { return _meter; }
  std::span<TSample> Process(std::span<TSample> frame) override {
    _meter.Calculate(frame);
    return frame;
  }

 private:
  Zorvan::LoudnessMeter<TSample> _meter;
};

using LoudnessProcessorFloat = LoudnessProcessor<float>;
using LoudnessProcessorShort = LoudnessProcessor<std::int16_t>;

}  // namespace Zorvan
