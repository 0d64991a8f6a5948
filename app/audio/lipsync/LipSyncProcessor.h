/*
 * Copies each outgoing voice frame into the controller's VoiceRing and passes the frame on as it
 * came. The ring is shared, so the processor does not need the controller after construction.
 */
#pragma once

#include "app/audio/lipsync/LipSyncController.h"
#include "engine/voice/OutgoingVoice.h"

namespace Zorvan {

// Hands the frames of an outgoing voice to the speaker's own mouth.
template <class TSample>
class LipSyncProcessor : public IVoiceProcessor<TSample> {
 public:
  LipSyncProcessor(const VoiceInfo& voiceInfo, const LipSyncController& controller)
      : _voiceChannels(voiceInfo.Channels), _input(controller.Input()) {
    _input->Rate = voiceInfo.SamplingRate;
  }

  std::span<TSample> Process(std::span<TSample> frame) override {
    // Write may scale its block by the gain, so it gets a float copy and the frame keeps its
    // level.
    _buffers.assign(frame.begin(), frame.end());
    _input->Write(_buffers, _voiceChannels);
    return frame;
  }

 private:
  const int _voiceChannels;
  const std::shared_ptr<VoiceRing> _input;
  std::vector<float> _buffers;
};

using LipSyncFloatProcessor = LipSyncProcessor<float>;
using LipSyncShortProcessor = LipSyncProcessor<std::int16_t>;

}  // namespace Zorvan
