/*
 * Declares the manager that gives the rest of the app one view of the session's voices, in both
 * directions. Listeners use the streams for what happens from now on and the Current getters or
 * TryGetRemoteSpeaker for what is already there. Init ties it to the settings; SetAuth,
 * JoinSessionAsync and OnShutdown then frame each session. What a device must do differently goes
 * through IPlatform.
 */
#pragma once

#include <vector>

#include "app/realtime/session/ILiveComponent.h"
#include "app/realtime/voice/IVoiceSessionManager.h"

namespace Zorvan {

class RemoteVoiceEntry;
class SessionVoiceClient;
struct AuthParam;
struct VoiceSoundSettings;

class VoiceSessionManager : public IVoiceSessionManager, public ILiveComponent {
 public:
  // Where a device that needs more at these moments does it.
  class IPlatform {
   public:
    virtual ~IPlatform() = default;
    // Called during the join, when the recorder is set up but the mute state has not yet been
    // applied.
    virtual void OnJoined() {}
    // Reached only with a recorder present and the microphone permitted; transmission is switched
    // right after it.
    virtual void SetRecordingWithMuteStatus(bool mute) = 0;
    // The voice client is still held at this point.
    virtual void OnShutdown(SessionShutdownReason reason) {}
  };

  VoiceSessionManager();

  void Init(VoiceSoundSettings& voiceSetting);
  // Before the runner starts.
  void SetAuth(SessionRunner& runner, const AuthParam& authParam);
  Task<TaskCompletionStatus> JoinSessionAsync(Ref<SessionRunner> runner, SessionParam param,
                                              CancelToken token) override;
  void OnShutdown(SessionShutdownReason reason) override;

  VoiceRecorder* Recorder() const override;
  // Can be true from SetAuth on, thus before the join has finished.
  bool IsValid() const override { return _voiceClient != nullptr; }
  int RoundTripTime() const override;
  // Null until the session has created a voice with float samples, and again after shutdown; the
  // getters below follow the same rule for their own form.
  std::shared_ptr<OutgoingVoiceFloat> CurrentVoiceFloat() const override { return _now.Float; }
  std::shared_ptr<OutgoingVoiceShort> CurrentVoiceShort() const override { return _now.Short; }
  std::shared_ptr<AudioPushSource<float>> CurrentFloatAudioPusher() const override {
    return _now.FloatPusher;
  }
  std::shared_ptr<AudioPushSource<std::int16_t>> CurrentShortAudioPusher() const override {
    return _now.ShortPusher;
  }

  Zorvan::RecorderState RecorderState() const override { return _recorderState.Value(); }
  Stream<Zorvan::RecorderState>& OnRecorderStateChange() override { return _recorderState; }
  Stream<Ref<VoiceSpeaker>>& OnNewSpeakerLinked() override { return _onSpeakerLinkedSubject; }
  Stream<Ref<VoiceSpeaker>>& OnSpeakerUnlinked() override { return _onSpeakerUnlinkedSubject; }
  Stream<std::shared_ptr<OutgoingVoiceFloat>>& FloatVoiceCreatedObservable() override {
    return _floatSubject;
  }
  Stream<std::shared_ptr<OutgoingVoiceShort>>& ShortVoiceCreateObservable() override {
    return _shortSubject;
  }
  Stream<std::shared_ptr<AudioSourceDescription>>& AudioDescVoiceCreatedObservable() override {
    return _audioDescSubject;
  }

  void SetMute(bool mute) override;
  void InterestGroup(std::uint8_t group) override;
  void SubscribeListenGroup(std::uint8_t group) override;
  void UnsubscribeListenGroup(std::uint8_t group) override;
  VoiceSpeaker* TryGetRemoteSpeaker(ReplicatedObjectId id) const override;

 private:
  // The latest of each form. The forms are kept apart, so a new float voice does not clear the
  // short one.
  struct Outgoing {
    std::shared_ptr<OutgoingVoiceFloat> Float;
    std::shared_ptr<OutgoingVoiceShort> Short;
    std::shared_ptr<AudioPushSource<float>> FloatPusher;
    std::shared_ptr<AudioPushSource<std::int16_t>> ShortPusher;
  };

  void FollowSpeakers(SessionRunner& runner);
  void SetUpRecorder();
  void FollowOutgoingVoices();
  void OnSpeakerLinked(const Ref<VoiceSpeaker>& speaker);
  void OnRemoteVoiceRemoved(const RemoteVoiceEntry* voice);
  void ApplyVolume(VoiceSpeaker& speaker) const;
  void ApplyVolumes() const;
  void ApplyAmplification() const;
  void ReportLostFrames() const;

  Outgoing _now;
  // Outlives a session, so the choice of the member carries over to the next join.
  ObservableValue<Zorvan::RecorderState> _recorderState{Zorvan::RecorderState::Mute};
  Subject<Ref<VoiceSpeaker>> _onSpeakerLinkedSubject;
  Subject<Ref<VoiceSpeaker>> _onSpeakerUnlinkedSubject;
  Subject<std::shared_ptr<OutgoingVoiceFloat>> _floatSubject;
  Subject<std::shared_ptr<OutgoingVoiceShort>> _shortSubject;
  Subject<std::shared_ptr<AudioSourceDescription>> _audioDescSubject;
  // Taken from the runner, and empty between sessions; hence the checks before its use.
  Ref<SessionVoiceClient> _voiceClient;
  // May hold references to destroyed speakers until the next link clears them out, so test each
  // one before use.
  std::vector<Ref<VoiceSpeaker>> _linkedRemoteSpeakers;
  // Subscriptions to settings, kept across sessions.
  SubscriptionBag _compositeDisposable;
  // Subscriptions of one session, cleared at the next join and at shutdown.
  SubscriptionBag _session;
  // Used without a null check, so it must always be filled, as the constructor does.
  std::unique_ptr<IPlatform> _platform;
};

}  // namespace Zorvan
