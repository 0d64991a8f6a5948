#pragma once

#include <memory>

namespace Zorvan {

class AudioSourceDescription;
class OutgoingVoiceBase;

// A component on the recorder's object that hears of each new outgoing voice, before its first
// frame.
class IVoiceCreatedListener {
 public:
  virtual ~IVoiceCreatedListener() = default;

  // The voice is an OutgoingVoiceFloat or an OutgoingVoiceShort, as its source's samples are.
  virtual void OnVoiceCreated(const std::shared_ptr<OutgoingVoiceBase>& voice,
                              const std::shared_ptr<AudioSourceDescription>& source) = 0;
};

}  // namespace Zorvan
