/*
 * Runs the voice side of a live session: it follows remote speakers, sets up the recorder,
 * announces outgoing voices and keeps volumes and mute state in step with the settings.
 * JoinSessionAsync takes the voice client from the runner and fills _session with subscriptions;
 * OnShutdown undoes this. Subscriptions to settings live in _compositeDisposable and outlast a
 * session. Speakers enter through OnSpeakerLinked and leave through OnRemoteVoiceRemoved, and both
 * publish to listeners such as the avatars.
 */
#include "app/realtime/voice/VoiceSessionManager.h"

#include <algorithm>

#include "app/audio/SoundLevels.h"
#include "app/audio/settings/SoundSettings.h"
#include "app/core/analytics/AnalyticsEventSender.h"
#include "app/core/util/StringExtensions.h"
#include "app/core/util/TextValue.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBasicController.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/session/AuthenticationExtensions.h"
#include "app/realtime/session/ILiveService.h"
#include "app/realtime/session/LiveServiceExtension.h"
#include "app/realtime/session/SessionParam.h"
#include "app/realtime/voice/VoiceCreatedTrigger.h"
#include "app/ui/RuntimePermissionUtil.h"
#include "app/user/SignedIn.h"
#include "app/user/UserSettings.h"
#include "engine/audio/AudioSource.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/voice/RemoteVoiceEntry.h"
#include "engine/voice/SessionVoiceClient.h"
#include "engine/voice/VoiceMicAmplifier.h"
#include "engine/voice/VoiceRecorder.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

namespace {

using State = RecorderState;

// Songs come on two channels, with room for their peaks, and are listened to at half their volume.
// They are then as loud as talk.
constexpr float SongTrim = 3.2f;

// Records also while muted, so that the first word after the switch is not lost.
class Default : public VoiceSessionManager::IPlatform {
 public:
  explicit Default(VoiceSessionManager& manager) : _manager(manager) {}
  // The mute flag is ignored here; SetMute silences the voice by stopping transmission.
  void SetRecordingWithMuteStatus(bool) override { _manager.Recorder()->SetRecordingEnabled(true); }

 private:
  VoiceSessionManager& _manager;
};

}  // namespace

// The platform receives a manager that is still being built, which works because Default merely
// stores the reference.
VoiceSessionManager::VoiceSessionManager() : _platform(std::make_unique<Default>(*this)) {
  RemoteSpeakerVolume.Subscribe(_compositeDisposable, [this] { ApplyVolumes(); });
  LiverSpeakerVolume.Subscribe(_compositeDisposable, [this] { ApplyVolumes(); });
  MicAmplificationFactor.Subscribe(_compositeDisposable, [this] { ApplyAmplification(); });
  // Who counts as the liver decides which of the two volumes a speaker gets. The values themselves
  // have not changed, so they are notified by force to have them applied again.
  _compositeDisposable.Add(LiverPlayerId.SubscribeChanges(nullptr, [this](PlayerRef liver) {
    RemoteSpeakerVolume.ForceNotify();
    if (liver >= 0) LiverSpeakerVolume.ForceNotify();
  }));
}

void VoiceSessionManager::Init(VoiceSoundSettings& voiceSetting) {
  // Silence sets the volume to 0 but leaves the setting alone, so the member's own value returns
  // when the silence ends. The settings are captured by reference and must outlive these
  // subscriptions.
  const auto follow = [this, &voiceSetting] {
    const bool isSilent = SoundLevels::Current().IsSilent(SoundKind::Voices);
    RemoteSpeakerVolume.Set(isSilent ? 0 : voiceSetting.Volume.Value());
  };
  voiceSetting.Volume.Subscribe(_compositeDisposable, follow);
  SoundLevels::Current().SilenceChanged().Subscribe(_compositeDisposable, follow);
  voiceSetting.MicSensitivity.Subscribe(
      _compositeDisposable, [this](float factor) { MicAmplificationFactor.Set(factor); });
}

void VoiceSessionManager::SetAuth(SessionRunner& runner, const AuthParam& authParam) {
  _voiceClient = runner.Get<SessionVoiceClient>();
  // The client then relies on the session's own authentication, and the values given here are not
  // used.
  if (_voiceClient->UseSessionAuthentication) return;
  _voiceClient->AuthValues = AuthenticationExtensions::ToVoiceAuthValues(authParam);
}

Task<TaskCompletionStatus> VoiceSessionManager::JoinSessionAsync(Ref<SessionRunner> runner,
                                                                 SessionParam param, CancelToken) {
  // Ends what is left of an earlier session, whose handlers would otherwise run beside the new
  // ones.
  _session.Clear();
  _voiceClient = runner->Get<SessionVoiceClient>();
  FollowSpeakers(*runner);
  SetUpRecorder();
  _platform->OnJoined();
  FollowOutgoingVoices();
  // The forum is always joined muted. Elsewhere the last state carries over: Unmute stays open,
  // while Mute, Unauthorized and Unavailable all ask for mute, and SetMute then settles the actual
  // state. It comes last, when the streams of outgoing voices are already followed.
  if (param.LobbyName == ForumLobbyName) _recorderState.Set(State::Mute);
  SetMute(RecorderState() != State::Unmute);
  co_return TaskCompletionStatus::Succeed;
}

void VoiceSessionManager::FollowSpeakers(SessionRunner& runner) {
  // Starts from the avatars that are already there, as their speakers may have been linked before
  // the subscription below.
  _linkedRemoteSpeakers.clear();
  for (const NetworkAvatarModel* avatar : LiveServiceExtension::GetAllAvatars(runner)) {
    VoiceSpeaker* speaker = avatar->GetInChildren<VoiceSpeaker>(true);
    if (speaker && speaker->IsLinked()) OnSpeakerLinked(speaker);
  }
  _voiceClient->SpeakerLinked().Subscribe(
      _session, [this](const Ref<VoiceSpeaker>& speaker) { OnSpeakerLinked(speaker); });
}

void VoiceSessionManager::SetUpRecorder() {
  VoiceRecorder& recorder = *Recorder();
  if (SignedIn::Character().IsLiver()) {
    const bool isExternal =
        UserSettings::Current().LiveAudioInputMode.Value() == LiverAudioInputMode::External;
    recorder.SetMicrophone(isExternal ? MicrophoneKind::Engine : MicrophoneKind::Native);
  }
  // The recorder's present bit rate is the fallback when the master data has no value.
  recorder.SetBitRate(MasterDataManager::Current().Basic->GetValueInt("REALTIME_VOICE_BITRATE",
                                                                      recorder.BitRate()));
  // The factor may have been set while there was no recorder to take it.
  ApplyAmplification();
}

void VoiceSessionManager::FollowOutgoingVoices() {
  // A recorder that is used again keeps its one trigger; a second would announce the same voice
  // twice.
  auto* trigger = Recorder()->Owner()->GetOrAdd<VoiceCreatedTrigger>();
  trigger->FloatVoices.Subscribe(_session,
                                 [this](const std::shared_ptr<OutgoingVoiceFloat>& voice) {
                                   // The voice is stored before it is published, so a subscriber
                                   // that asks for the current voice already gets this one.
                                   _floatSubject.Publish(_now.Float = voice);
                                 });
  trigger->ShortVoices.Subscribe(_session,
                                 [this](const std::shared_ptr<OutgoingVoiceShort>& voice) {
                                   _shortSubject.Publish(_now.Short = voice);
                                 });
  trigger->Descriptions.Subscribe(
      _session, [this](const std::shared_ptr<AudioSourceDescription>& source) {
        // A source that takes no pushed samples matches neither cast and leaves the kept pushers
        // as they are.
        if (auto pusher = std::dynamic_pointer_cast<AudioPushSource<float>>(source)) {
          _now.FloatPusher = pusher;
        }
        if (auto pusher = std::dynamic_pointer_cast<AudioPushSource<std::int16_t>>(source)) {
          _now.ShortPusher = pusher;
        }
        _audioDescSubject.Publish(source);
      });
}

void VoiceSessionManager::OnSpeakerLinked(const Ref<VoiceSpeaker>& speaker) {
  // A speaker linked again to another voice is listed once, and references to destroyed speakers
  // are dropped on the way.
  std::erase_if(_linkedRemoteSpeakers,
                [&](const Ref<VoiceSpeaker>& known) { return !known || known == speaker; });
  _linkedRemoteSpeakers.push_back(speaker);
  RemoteVoiceEntry* voice = speaker->RemoteVoice().get();
  // The raw pointer serves for comparison alone and is not dereferenced when the voice is removed.
  voice->Removed.Subscribe(speaker, [this, voice] { OnRemoteVoiceRemoved(voice); });
  // Before the announcement, so that subscribers meet a speaker with its volume already set.
  ApplyVolume(*speaker);
  _onSpeakerLinkedSubject.Publish(speaker);
}

void VoiceSessionManager::OnRemoteVoiceRemoved(const RemoteVoiceEntry* voice) {
  const auto found = std::ranges::find_if(_linkedRemoteSpeakers, [voice](const auto& speaker) {
    return speaker && speaker->RemoteVoice().get() == voice;
  });
  // Nothing is announced if the speaker has since moved on: once it plays voice B, the removal of
  // voice A finds no match and the speaker stays listed.
  if (found == _linkedRemoteSpeakers.end()) return;
  // Copied first, because erasing invalidates the iterator.
  const Ref<VoiceSpeaker> speaker = *found;
  _linkedRemoteSpeakers.erase(found);
  _onSpeakerUnlinkedSubject.Publish(speaker);
}

VoiceSpeaker* VoiceSessionManager::TryGetRemoteSpeaker(ReplicatedObjectId id) const {
  for (const Ref<VoiceSpeaker>& speaker : _linkedRemoteSpeakers) {
    // The link is checked before the voice is read, since a listed speaker may have lost its
    // voice.
    if (speaker && speaker->IsLinked() && speaker->RemoteVoice()->UserData == id) return speaker;
  }
  return nullptr;
}

void VoiceSessionManager::ApplyVolume(VoiceSpeaker& speaker) const {
  speaker.Source().SetGroup(SoundLevels::Current()[SoundKind::Voices]);
  RemoteVoiceEntry& voice = *speaker.RemoteVoice();
  // Volume depends on who speaks, trim on what is sent. A liver on two channels gets the liver's
  // volume and the song trim; an ordinary member on two channels keeps a trim of 1.
  const bool isLiver = voice.PlayerId == LiverPlayerId.Value();
  speaker.Source().SetVolume((isLiver ? LiverSpeakerVolume : RemoteSpeakerVolume).Value());
  const auto* member = speaker.GetInParents<NetworkAvatarModel>();
  const bool mayPlayMusic = isLiver || (member && member->IsPerformer());
  const bool isMusic = mayPlayMusic && voice.Info.Channels == 2;
  voice.SetMusic(isMusic);
  speaker.Source().SetTrim(isMusic ? SongTrim : 1);
}

void VoiceSessionManager::ApplyVolumes() const {
  for (const Ref<VoiceSpeaker>& speaker : _linkedRemoteSpeakers) {
    if (speaker && speaker->IsLinked()) ApplyVolume(*speaker);
  }
}

void VoiceSessionManager::ApplyAmplification() const {
  // Without a recorder or an amplifier nothing happens; the factor stays in MicAmplificationFactor
  // until SetUpRecorder applies it.
  auto* amplifier = Recorder() ? Recorder()->Get<VoiceMicAmplifier>() : nullptr;
  if (amplifier) amplifier->AmplificationFactor = MicAmplificationFactor.Value();
}

void VoiceSessionManager::SetMute(bool mute) {
  VoiceRecorder* recorder = Recorder();
  // The checks run from the most basic obstacle on, so the published state names the first one
  // met, whatever mute was asked for.
  if (!recorder) return _recorderState.Set(State::Unavailable);
  if (!RuntimePermissionUtil::HasUserAuthorizedMicrophone()) {
    // The platform may record even while muted, so without permission recording itself has to
    // stop.
    recorder->SetRecordingEnabled(false);
    return _recorderState.Set(State::Unauthorized);
  }
  _platform->SetRecordingWithMuteStatus(mute);
  recorder->SetTransmitEnabled(!mute);
  _recorderState.Set(mute ? State::Mute : State::Unmute);
}

VoiceRecorder* VoiceSessionManager::Recorder() const {
  return _voiceClient ? _voiceClient->PrimaryRecorder() : nullptr;
}

int VoiceSessionManager::RoundTripTime() const {
  return _voiceClient ? _voiceClient->RoundTripTime() : 0;
}

void VoiceSessionManager::InterestGroup(std::uint8_t group) {
  if (Recorder()) Recorder()->SetInterestGroup(group);
}

void VoiceSessionManager::SubscribeListenGroup(std::uint8_t group) {
  if (_voiceClient) _voiceClient->ListenToGroup(group, true);
}

void VoiceSessionManager::UnsubscribeListenGroup(std::uint8_t group) {
  if (_voiceClient) _voiceClient->ListenToGroup(group, false);
}

void VoiceSessionManager::OnShutdown(SessionShutdownReason reason) {
  // The platform and the report come before the clean-up, because the report reads the voice
  // client. The recorder state is left as it is, for the next join to take up.
  _platform->OnShutdown(reason);
  if (_voiceClient && _voiceClient->FramesLost() > 0) ReportLostFrames();
  _session.Clear();
  _voiceClient = nullptr;
  _linkedRemoteSpeakers.clear();
  _now = {};
}

void VoiceSessionManager::ReportLostFrames() const {
  // Needs a voice client, which the caller has checked. Rate and percentage are sent as text with
  // two decimals: 1.234 becomes 1.23.
  AnalyticsEventSender::SendVoiceFrameLost(
      static_cast<std::int32_t>(_voiceClient->FramesLost()),
      StringExtensions::Format("{0:F2}", {_voiceClient->FramesLostPerSecond()}),
      StringExtensions::Format("{0:F2}", {_voiceClient->FramesLostPercent()}));
}

}  // namespace Zorvan
