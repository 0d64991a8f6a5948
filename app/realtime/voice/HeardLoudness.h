#pragma once

#include <vector>

#include "app/audio/meters/LoudnessProcessor.h"
#include "engine/voice/Samples.h"
#include "engine/voice/VoiceInfo.h"
#include "engine/voice/VoiceLevel.h"

namespace Zorvan {

// How loud an outgoing voice is for the others, who hear a quiet microphone as well as a loud one.
template <class TSample>
class HeardLoudness : public IVoiceProcessor<TSample>, public ILoudnessMeter {
 public:
  explicit HeardLoudness(const VoiceInfo& info)
      : _isSpeech(info.Channels == 1), _processor(info.SamplingRate, info.Channels) {}

  float Loudness() const override { return _processor.LoudnessMeter().Loudness(); }
  std::span<TSample> Process(std::span<TSample> frame) override {
    _heard.assign(frame.begin(), frame.end());
    if constexpr (std::is_same_v<TSample, std::int16_t>) {
      std::ranges::transform(frame, _heard.begin(), ToFloatSample);
    }
    if (_isSpeech) _level.Run(_heard);
    _processor.Process(_heard);
    return frame;
  }

 private:
  const bool _isSpeech;
  VoiceLevel _level;
  LoudnessProcessorFloat _processor;
  std::vector<float> _heard;
};

}  // namespace Zorvan
