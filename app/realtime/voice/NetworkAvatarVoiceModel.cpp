/*
 * Turns one member's voice into a replicated microphone flag, a voice state for every network tick
 * and movement of the mouth. Where this copy has state authority, the flag follows the recorder
 * and the outgoing voice is measured; elsewhere the decoded frames of the remote voice with this
 * object's id are measured. Both ways end in _loudnessMeter, which OnNetworkTick reads together
 * with the flag. The session's streams are followed from Spawned to Despawned.
 */
#include "app/realtime/voice/NetworkAvatarVoiceModel.h"

#include "app/audio/lipsync/LipSyncProcessor.h"
#include "app/avatar/character/CharacterAvatar.h"
#include "app/avatar/character/LiveCharacter.h"
#include "app/realtime/avatars/NetworkAvatarModel.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/HeardLoudness.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "engine/voice/RemoteVoiceEntry.h"
#include "engine/voice/VoiceSpeaker.h"

namespace Zorvan {

namespace {

constexpr double SecondsToBeCutOff = 0.3;

IVoiceSessionManager& Voice() {
  return LiveSessionManager::Instance()->Voice();
}

}  // namespace

VoiceState NetworkAvatarVoiceModel::GetVoiceState(float loudness) {
  // A loudness of 0.09 gives 0.9 and counts as speaking; 0.05 gives 0.5 and is merely an open
  // microphone.
  return loudness * VOICE_SENSITIVITY > VOICE_THRESHOLD ? VoiceState::Speaking : VoiceState::On;
}

// Before the spawn, in which a body that needs no download may be built at once.
void NetworkAvatarVoiceModel::OnCreate() {
  _lipSyncController = Get<LipSyncController>();
  Get<LiveCharacter>()->AvatarSetUpObservable().Subscribe(this, [this] { SetUpLipSync(); });
}

void NetworkAvatarVoiceModel::SetUpLipSync() {
  // Looked up anew at each set-up of the avatar, because the mouth shapes belong to the body it
  // has at that moment.
  const auto faces = MouthShapes::Of(*Get<LiveCharacter>()->CharacterAvatar->Owner());
  const bool isLiver = SystemAuthorityExtensions::Contains(Get<NetworkAvatarModel>()->Authorities(),
                                                           SystemAuthority::Liver);
  _lipSyncController->Initialize(isLiver, _voiceState, faces);
}

void NetworkAvatarVoiceModel::Spawned() {
  HasStateAuthority() ? BeginLocal() : BeginRemote();
  NetworkModelBase::Spawned();
}

void NetworkAvatarVoiceModel::BeginLocal() {
  // Unauthorized and Unavailable count as closed too, not just Mute.
  Voice().OnRecorderStateChange().Subscribe(
      _whileSpawned, [this](RecorderState state) { _isEnabled = state == RecorderState::Unmute; });
  Voice().FloatVoiceCreatedObservable().Subscribe(
      _whileSpawned, [this](const std::shared_ptr<OutgoingVoiceFloat>& voice) { Measure(*voice); });
  Voice().ShortVoiceCreateObservable().Subscribe(
      _whileSpawned, [this](const std::shared_ptr<OutgoingVoiceShort>& voice) { Measure(*voice); });
}

template <class TSample>
void NetworkAvatarVoiceModel::Measure(OutgoingVoice<TSample>& voice) {
  const auto loudness = std::make_shared<HeardLoudness<TSample>>(voice.Info());
  // A new outgoing voice replaces the meter of the one before, so the tick reads the latest voice.
  _loudnessMeter = loudness;
  voice.AddPostProcessor(loudness);
  voice.AddPostProcessor(
      std::make_shared<LipSyncProcessor<TSample>>(voice.Info(), *_lipSyncController));
}

void NetworkAvatarVoiceModel::BeginRemote() {
  Voice().OnNewSpeakerLinked().Subscribe(_whileSpawned, [this](const Ref<VoiceSpeaker>& speaker) {
    if (speaker->RemoteVoice()->UserData == Id()) Link(speaker->RemoteVoice());
  });
  Voice().OnSpeakerUnlinked().Subscribe(_whileSpawned, [this](const Ref<VoiceSpeaker>& speaker) {
    if (speaker->RemoteVoice() == _remoteVoice) Unlink();
  });
  // Catches a speaker that was linked before this avatar spawned and whose announcement it
  // therefore missed.
  if (const VoiceSpeaker* speaker = Voice().TryGetRemoteSpeaker(Id())) Link(speaker->RemoteVoice());
}

void NetworkAvatarVoiceModel::Link(const std::shared_ptr<RemoteVoiceEntry>& voice) {
  // The same voice may come from the lookup and from the stream; a second subscription would feed
  // each frame twice.
  if (voice == _remoteVoice) return;
  Unlink();
  const VoiceInfo info = voice->Info;
  // A tenth of a second over all channels: 48000 Hz on two channels gives 9600 samples.
  const auto meter = std::make_shared<LoudnessMeterFloat>(info.SamplingRate * info.Channels / 10);
  _remoteVoice = voice;
  _loudnessMeter = meter;
  _lipSyncController->Input()->Rate = info.SamplingRate;
  // The handler holds its own meter, and _decodedFrames ends it at Unlink, so an old voice does
  // not write into the meter of a new one.
  voice->FrameDecoded.Subscribe(_decodedFrames, [this, meter, info](std::span<const float> frame) {
    meter->Calculate(frame);
    _lastFrameAt = App::Current().Time().RealTime();
    _frame.assign(frame.begin(), frame.end());
    if (_lipSyncController) _lipSyncController->ProcessAudioSamples(_frame, info.Channels);
  });
}

void NetworkAvatarVoiceModel::Unlink() {
  _decodedFrames.Clear();
  _remoteVoice = nullptr;
  _loudnessMeter = nullptr;
}

void NetworkAvatarVoiceModel::OnNetworkTick() {
  // The meter is tested here, so the next line may use it without a check. A voice that is cut off
  // gets loudness 0 and shows On, not Off.
  const bool isOpen = _isEnabled.Value() && _loudnessMeter;
  const float loudness = isOpen && !IsCutOff() ? _loudnessMeter->Loudness() : 0;
  _voiceState.Publish(isOpen ? GetVoiceState(loudness) : VoiceState::Off);
}

// By the city or the network, in the middle of a word: the meter then keeps its last value.
bool NetworkAvatarVoiceModel::IsCutOff() const {
  // Without a remote voice this is false, so the member's own copy is not cut off.
  return _remoteVoice && App::Current().Time().RealTime() - _lastFrameAt > SecondsToBeCutOff;
}

void NetworkAvatarVoiceModel::Despawned(SessionRunner& runner) {
  // The streams go first, so that no speaker can be linked again after Unlink.
  _whileSpawned.Clear();
  Unlink();
  NetworkModelBase::Despawned(runner);
}

}  // namespace Zorvan
