#include "app/karaoke/engine/KaraokeRoomMuteHandler.h"

#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "app/core/Prefs.h"
#include "app/karaoke/engine/KaraokeMicrophone.h"
#include "app/realtime/session/LiveSessionManager.h"
#include "app/realtime/voice/IVoiceSessionManager.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double RestoreAfter = 3, RestoreTimeout = 10;

int& RoomMuteCount() {
  static AppStatic<int> count;
  return *count;
}

void SetVolume(ObservableValue<float>& volume, float value) {
  volume.Set(value);
  volume.ForceNotify();
}

void RestoreVolumes() {
  SoundManager::Current().BgmSettings.Volume.Set(Prefs::BeforeBgmVolume.Get());
  if (const auto session = LiveSessionManager::Instance()) {
    IVoiceSessionManager& voice = session->Voice();
    SetVolume(voice.LiverSpeakerVolume, Prefs::BeforeLiverSpeakerVolume.Get());
    SetVolume(voice.RemoteSpeakerVolume, Prefs::BeforeRemoteSpeakerVolume.Get());
  }
  KaraokeMicrophone::Current().EndTest(
      static_cast<RecorderState>(Prefs::BeforeRecorderState.Get()));
  Prefs::MuteKaraokeRoom.Delete();
  Prefs::BeforeRecorderState.Delete();
  Prefs::BeforeBgmVolume.Delete();
  Prefs::BeforeLiverSpeakerVolume.Delete();
  Prefs::BeforeRemoteSpeakerVolume.Delete();
}

Task<> RestoreLaterAsync() {
  co_await Delay(RestoreAfter);
  const double end = App::Current().Time().GameTime() + RestoreTimeout - RestoreAfter;
  co_await WaitUntil([end] {
    return LiveSessionManager::IsInstance() || App::Current().Time().GameTime() >= end;
  });
  if (LiveSessionManager::IsInstance() && RoomMuteCount() == 0 && Prefs::MuteKaraokeRoom.Get() == 1)
    RestoreVolumes();
}

}  // namespace

void KaraokeRoomMuteHandler::MuteKaraokeRoom() {
  ++RoomMuteCount();
  const auto session = LiveSessionManager::Instance();
  // What is stored is from before the silence, also when an earlier run has left it.
  if (Prefs::MuteKaraokeRoom.Get() != 1) {
    Prefs::BeforeBgmVolume.Set(SoundManager::Current().BgmSettings.Volume.Value());
    Prefs::BeforeRecorderState.Set(static_cast<int>(KaraokeMicrophone::Current().OwnChoice()));
    if (session) {
      IVoiceSessionManager& voice = session->Voice();
      Prefs::BeforeLiverSpeakerVolume.Set(voice.LiverSpeakerVolume.Value());
      Prefs::BeforeRemoteSpeakerVolume.Set(voice.RemoteSpeakerVolume.Value());
    }
    Prefs::MuteKaraokeRoom.Set(1);
  }
  SoundManager::Current().BgmSettings.Volume.Set(0);
  KaraokeMicrophone::Current().BeginTest();
  if (!session) return;
  IVoiceSessionManager& voice = session->Voice();
  SetVolume(voice.LiverSpeakerVolume, 0);
  SetVolume(voice.RemoteSpeakerVolume, 0);
}

void KaraokeRoomMuteHandler::UnmuteKaraokeRoom() {
  if (RoomMuteCount() == 0 || --RoomMuteCount() > 0) return;
  // When the app closes the next start restores them.
  const Ref<MainSystem> main = MainSystem::Instance();
  if (main && main->Sound && Prefs::MuteKaraokeRoom.Get() == 1) RestoreVolumes();
}

void KaraokeRoomMuteHandler::RestoreMuteState() {
  RoomMuteCount() = 0;
  if (Prefs::MuteKaraokeRoom.Get() == 1) RestoreLaterAsync().Forget();
}

}  // namespace Zorvan
