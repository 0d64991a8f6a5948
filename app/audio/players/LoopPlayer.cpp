#include "app/audio/players/LoopPlayer.h"

#include <algorithm>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAmbientController.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Restart.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {
// A cut clicks.
constexpr float ShortestFadeOut = 0.3f;
}  // namespace

void LoopPlayer::Play(const std::string& key, float transition, bool enforceRestart,
                      bool isOneShot) {
  if (!MasterDataManager::Current().IsInitialized()) return;
  const std::optional<SoundData> sound = Find(key);
  if (!sound || (!enforceRestart && key == _currentKey && *sound == _current)) return;

  _currentKey = key;
  _current = *sound;
  // What fades in is as loud as its channel.
  _share = transition > 0 ? 1 : sound->VolumeFactor;
  FadeIn(transition);
  PlayAsync(*sound, isOneShot).Forget();
}

void LoopPlayer::Stop(float transition) {
  _currentKey.clear();
  CancelPending();
  StopAsync(transition).Forget();
}

Task<> LoopPlayer::StopAsync(float transition) {
  const CancelToken token = Restart(_stop, {OwnerToken()});
  Source()->SetVolume(0, std::max(transition, ShortestFadeOut));
  while (Source()->IsPlaying() && Source()->Volume() > 0) co_await NextFrame(token);
  StopAudioSource();
}

void LoopPlayer::Resume(float transition) {
  if (!IsPaused()) return;
  SetPaused(false);
  // What is fading out for good goes on with that.
  if (!_currentKey.empty()) FadeIn(transition);
}

void LoopPlayer::FadeIn(float transition) {
  _stop.Cancel();
  if (transition > 0) Source()->SetVolume(0);
  Source()->SetVolume(_share, transition);
}

void LoopPlayer::Dispose() {
  SoundPlayer::Dispose();
  _stop.Cancel();
}

std::optional<SoundData> BgmPlayer::Find(const std::string& key) const {
  const MasterBgm* row = MasterDataManager::Current().Bgm->GetRecordByKey(key);
  return row ? std::optional(MasterBgmExtensions::ToSoundData(*row)) : std::nullopt;
}

std::span<const std::string_view> BgmPlayer::ResourceAssetKeys() const {
  static constexpr std::string_view keys[] = {"bgm/0037_BGM_Title_Login.mp3"};
  return keys;
}

std::optional<SoundData> AmbientPlayer::Find(const std::string& key) const {
  const MasterAmbient* row = MasterDataManager::Current().Ambient->GetRecordByKey(key);
  return row ? std::optional(MasterAmbientExtensions::ToSoundData(*row)) : std::nullopt;
}

}  // namespace Zorvan
