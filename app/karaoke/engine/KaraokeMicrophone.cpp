/*
 * Works out from the song, a running test and the guest's own choice whether the guest is muted,
 * and tells the voice session when that changes. FollowSong, BeginTest and EndTest store their
 * input and run Apply. Apply keeps the choice in _own while the microphone is taken and lets go of
 * it after handing it back.
 */
#include "app/karaoke/engine/KaraokeMicrophone.h"

#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "app/realtime/voice/LiveMicrophone.h"
#include "app/ui/global/GlobalUIManager.h"
#include "engine/core/AppStatic.h"
#include "engine/voice/VoiceRecorder.h"

namespace Zorvan {

KaraokeMicrophone& KaraokeMicrophone::Current() {
  static AppStatic<KaraokeMicrophone> microphone;
  return *microphone;
}

void KaraokeMicrophone::FollowSong(Song song) {
  _song = song;
  Apply();
}

void KaraokeMicrophone::BeginTest() {
  _isTesting = true;
  Apply();
}

void KaraokeMicrophone::EndTest(RecorderState own) {
  _isTesting = false;
  _own = own;
  Apply();
}

RecorderState KaraokeMicrophone::OwnChoice() const {
  if (_own) return *_own;
  const auto session = LiveSessionManager::Instance();
  return session ? session->Voice().RecorderState() : RecorderState::Unavailable;
}

void KaraokeMicrophone::Apply() {
  const bool isTaken = _song != Song::None || _isTesting;
  // Read before SetMute below can change the recorder's state, and only once, or the song's muting
  // would be taken for the guest's choice.
  if (isTaken && !_own) _own = OwnChoice();
  const auto session = LiveSessionManager::Instance();
  if (!_own || !session) return;
  // Locked first: a song that opens it asks the guest nothing.
  auto* button = GlobalUIManager::Current().GetGlobalControl<LiveMicrophone>();
  if (button && (!isTaken || button->IsInteractable())) button->SetInteractable(!isTaken);
  IVoiceSessionManager& voice = session->Voice();
  // One that comes later is told then.
  VoiceRecorder* recorder = voice.Recorder();
  if (!recorder) return _isMuted.reset();
  const bool isMuted = _song != Song::None ? _song == Song::OfAnother
                                           : _isTesting || *_own != RecorderState::Unmute;
  // An empty _isMuted differs from both values, so after a time without a recorder the state is
  // sent again.
  if (std::exchange(_isMuted, isMuted) != isMuted) voice.SetMute(isMuted);
  // The music goes the same way as the voice, also when there is no microphone.
  if (_song == Song::Own) {
    recorder->SetRecordingEnabled(true);
    recorder->SetTransmitEnabled(true);
  }
  if (isTaken) return;
  _own.reset();
  _isMuted.reset();
}

}  // namespace Zorvan
