#include "app/audio/players/LoopPlayer.h"

#include <algorithm>

#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterAmbientController.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Restart.h"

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
  SetShare(transition > 0 ? 1 : sound->VolumeFactor);
  FadeInAsync(transition, NextFade()).Forget();
  PlayAsync(*sound, isOneShot).Forget();
}

void LoopPlayer::Stop(float transition) {
  _currentKey.clear();
  CancelPending();
  StopAsync(transition).Forget();
}

Task<> LoopPlayer::StopAsync(float transition) {
  co_await FadeOutAsync(std::max(transition, ShortestFadeOut), NextFade());
  StopAudioSource();
}

void LoopPlayer::Resume(float transition) {
  if (!IsPaused()) return;
  SetPaused(false);
  // What is fading out for good goes on with that.
  if (!_currentKey.empty()) FadeInAsync(transition, NextFade()).Forget();
}

void LoopPlayer::Dispose() {
  SoundPlayer::Dispose();
  _fade.Cancel();
}

CancelToken LoopPlayer::NextFade() {
  return Restart(_fade, {OwnerToken()});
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
