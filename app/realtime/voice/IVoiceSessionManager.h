#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Stream.h"
#include "engine/voice/AudioPushSource.h"
#include "engine/voice/OutgoingVoice.h"

namespace Zorvan {

class VoiceRecorder;

class IVoiceSessionManager {
 public:
  virtual ~IVoiceSessionManager() = default;

  // None outside a session.
  virtual VoiceRecorder* Recorder() const = 0;
  virtual std::shared_ptr<OutgoingVoiceFloat> CurrentVoiceFloat() const = 0;
  virtual std::shared_ptr<OutgoingVoiceShort> CurrentVoiceShort() const = 0;
  virtual std::shared_ptr<AudioPushSource<float>> CurrentFloatAudioPusher() const = 0;
  virtual std::shared_ptr<AudioPushSource<std::int16_t>> CurrentShortAudioPusher() const = 0;
};

}  // namespace Zorvan
