#pragma once

#include <cstdint>
#include <memory>

#include "engine/core/Stream.h"
#include "engine/realtime/PlayerRef.h"
#include "engine/voice/AudioPushSource.h"
#include "engine/voice/OutgoingVoice.h"

namespace Zorvan {

class VoiceRecorder;
class VoiceSpeaker;

enum class RecorderState : std::int32_t { Unavailable = 0, Unauthorized = 1, Mute = 2, Unmute = 3 };

// The microphone and the voices of the others: LiveSessionManager::Voice(). Its state, its values
// and its listeners outlast sessions.
class IVoiceSessionManager {
 public:
  static constexpr PlayerRef DEFAULT_LIVER_PLAYER_ID = -1;

  virtual ~IVoiceSessionManager() = default;

  // Of the others, by the user's setting; 0 while something silences them (SoundSilence).
  ObservableValue<float> RemoteSpeakerVolume{1};
  // The voice of this one player, a singer for example, has the other volume.
  ObservableValue<PlayerRef> LiverPlayerId{DEFAULT_LIVER_PLAYER_ID};
  ObservableValue<float> LiverSpeakerVolume{1};
  ObservableValue<float> MicAmplificationFactor{1};

  // None, false and 0 outside a session.
  virtual VoiceRecorder* Recorder() const = 0;
  virtual bool IsValid() const = 0;
  // Milliseconds.
  virtual int RoundTripTime() const = 0;
  virtual std::shared_ptr<OutgoingVoiceFloat> CurrentVoiceFloat() const = 0;
  virtual std::shared_ptr<OutgoingVoiceShort> CurrentVoiceShort() const = 0;
  virtual std::shared_ptr<AudioPushSource<float>> CurrentFloatAudioPusher() const = 0;
  virtual std::shared_ptr<AudioPushSource<std::int16_t>> CurrentShortAudioPusher() const = 0;

  virtual Zorvan::RecorderState RecorderState() const = 0;
  // The present state first.
  virtual Stream<Zorvan::RecorderState>& OnRecorderStateChange() = 0;
  virtual Stream<Ref<VoiceSpeaker>>& OnNewSpeakerLinked() = 0;
  virtual Stream<Ref<VoiceSpeaker>>& OnSpeakerUnlinked() = 0;
  virtual Stream<std::shared_ptr<OutgoingVoiceFloat>>& FloatVoiceCreatedObservable() = 0;
  virtual Stream<std::shared_ptr<OutgoingVoiceShort>>& ShortVoiceCreateObservable() = 0;
  virtual Stream<std::shared_ptr<AudioSourceDescription>>& AudioDescVoiceCreatedObservable() = 0;

  virtual void SetMute(bool mute) = 0;
  virtual void InterestGroup(std::uint8_t group) = 0;
  virtual void SubscribeListenGroup(std::uint8_t group) = 0;
  virtual void UnsubscribeListenGroup(std::uint8_t group) = 0;
  // Of the member with this object; none while it has no voice.
  virtual VoiceSpeaker* TryGetRemoteSpeaker(ReplicatedObjectId id) const = 0;
};

}  // namespace Zorvan
