/*
 * Splits the engine's callback for a new voice into streams: the audio source first, then the
 * voice itself under the type of its samples.
 */
#pragma once

#include "engine/core/Component.h"
#include "engine/core/Stream.h"
#include "engine/voice/IVoiceCreatedListener.h"
#include "engine/voice/OutgoingVoice.h"

namespace Zorvan {

// On the recorder's object: tells of each new outgoing voice, by the form of its samples.
class VoiceCreatedTrigger : public Component, public IVoiceCreatedListener {
 public:
  Subject<std::shared_ptr<AudioSourceDescription>> Descriptions;
  Subject<std::shared_ptr<OutgoingVoiceFloat>> FloatVoices;
  Subject<std::shared_ptr<OutgoingVoiceShort>> ShortVoices;

  void OnVoiceCreated(const std::shared_ptr<OutgoingVoiceBase>& voice,
                      const std::shared_ptr<AudioSourceDescription>& source) override {
    // Goes first, so that a subscriber that keeps the source has it by the time the voice is
    // announced.
    Descriptions.Publish(source);
    if (auto made = std::dynamic_pointer_cast<OutgoingVoiceFloat>(voice)) FloatVoices.Publish(made);
    if (auto made = std::dynamic_pointer_cast<OutgoingVoiceShort>(voice)) ShortVoices.Publish(made);
  }

 protected:
  void OnDestroyed() override {
    FloatVoices.Complete();
    ShortVoices.Complete();
  }
};

}  // namespace Zorvan
