/*
 * Connects a networked object with voices in both directions. When it spawns with state authority
 * it may give its id to the primary recorder, and it takes that id back when it despawns. A linked
 * remote voice reaches the audio source as a stream, which is set or cleared as the component is
 * enabled or disabled.
 */
#include "engine/voice/VoiceSpeaker.h"

#include "engine/audio/AudioEmitter.h"
#include "engine/realtime/SessionRunner.h"
#include "engine/voice/RemoteVoiceEntry.h"
#include "engine/voice/SessionVoiceClient.h"
#include "engine/voice/VoicePlayback.h"
#include "engine/voice/VoiceRecorder.h"

namespace Zorvan {

namespace {

VoiceRecorder* RecorderOf(SessionRunner& runner) {
  const SessionVoiceClient* client = runner.Get<SessionVoiceClient>();
  return client ? client->PrimaryRecorder() : nullptr;
}

}  // namespace

AudioSource& VoiceSpeaker::Source() {
  return Owner()->GetOrAdd<AudioEmitter>()->Source();
}

void VoiceSpeaker::Spawned() {
  VoiceRecorder* recorder = RecorderOf(*Runner());
  // A recorder whose id still finds an object keeps it.
  if (recorder && HasStateAuthority() && !Runner()->FindObject(recorder->UserData())) {
    recorder->SetUserData(Id());
  }
}

void VoiceSpeaker::Despawned(SessionRunner& runner) {
  VoiceRecorder* recorder = RecorderOf(runner);
  if (recorder && recorder->UserData() == Id()) recorder->SetUserData(0);
}

void VoiceSpeaker::Link(std::shared_ptr<RemoteVoiceEntry> voice) {
  // Takes the old stream off while its voice is still known; after unlinking, Play has no voice
  // and does nothing.
  Play(false);
  _voice = std::move(voice);
  Play(IsActiveAndEnabled());
}

void VoiceSpeaker::Play(bool isOn) {
  if (_voice && !IsDestroyed()) Source().SetStream(isOn ? _voice->_playback : nullptr);
}

}  // namespace Zorvan
