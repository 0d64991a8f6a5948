#include "app/karaoke/engine/KaraokeRoomMuteHandler.h"

#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "app/karaoke/KaraokePrefs.h"
#include "app/karaoke/engine/KaraokeMicrophone.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

constexpr double RestoreAfter = 3;

struct RoomMute {
  int Count = 0;
  SoundSilence Silence;
};
const AppStatic<RoomMute> Muting;

void RestoreSettings() {
  // Earlier versions silenced the music by its setting.
  if (Prefs::BeforeBgmVolume.Exists())
    SoundManager::Current().BgmSettings.Volume.Set(Prefs::BeforeBgmVolume.Get());
  Prefs::MuteKaraokeRoom.Delete();
  Prefs::BeforeRecorderState.Delete();
  Prefs::BeforeBgmVolume.Delete();
  Prefs::BeforeLiverSpeakerVolume.Delete();
  Prefs::BeforeRemoteSpeakerVolume.Delete();
}

// Each run begins with the microphone off, and only its guest opens it.
Task<> RestoreLaterAsync() {
  co_await Delay(RestoreAfter);
  if (Muting->Count == 0 && Prefs::MuteKaraokeRoom.Get() == 1) RestoreSettings();
}

}  // namespace

void KaraokeRoomMuteHandler::MuteKaraokeRoom() {
  ++Muting->Count;
  Muting->Silence = SoundSilence({SoundKind::Music, SoundKind::Voices, SoundKind::Recordings});
  // What is stored is from before the test, also when an earlier run has left it.
  if (Prefs::MuteKaraokeRoom.Get() != 1) {
    Prefs::BeforeRecorderState.Set(static_cast<int>(KaraokeMicrophone::Current().OwnChoice()));
    Prefs::MuteKaraokeRoom.Set(1);
  }
  KaraokeMicrophone::Current().BeginTest();
}

void KaraokeRoomMuteHandler::UnmuteKaraokeRoom() {
  if (Muting->Count == 0 || --Muting->Count > 0) return;
  Muting->Silence = {};
  // When the app closes the next start clears up.
  const Ref<MainSystem> main = MainSystem::Instance();
  if (!main || !main->Sound || Prefs::MuteKaraokeRoom.Get() != 1) return;
  KaraokeMicrophone::Current().EndTest(
      static_cast<RecorderState>(Prefs::BeforeRecorderState.Get()));
  RestoreSettings();
}

void KaraokeRoomMuteHandler::RestoreMuteState() {
  *Muting = {};
  if (Prefs::MuteKaraokeRoom.Get() == 1) RestoreLaterAsync().Forget();
}

}  // namespace Zorvan
