/*
 * Fades and switches the sound of one channel. Play, Stop, Pause and Resume set the state at once,
 * and coroutines wait out the fades. _fadeOut stands for the fade-out under way; FadeIn cancels
 * it, so that the stop or pause due after it does not hit the sound now wanted. _currentKey is
 * empty after Stop, and Pause and Resume then leave the volume alone.
 */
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
  // The same key plays anew when its sound data has changed since.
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
  co_await FadeOutAsync(std::max(transition, ShortestFadeOut));
  // Reached only if the fade was not cancelled: a Play in the meantime keeps its source running.
  StopAudioSource();
}

Task<> LoopPlayer::PauseAsync(float transition) {
  SetPaused(true);
  // What is fading out for good goes on with that.
  if (transition > 0 && !_currentKey.empty()) co_await FadeOutAsync(transition);
  ApplyPause();
}

Task<> LoopPlayer::FadeOutAsync(float transition) {
  const CancelToken token = Restart(_fadeOut, {OwnerToken()});
  Source()->SetVolume(0, transition);
  while (Source()->IsPlaying() && Source()->Volume() > 0) co_await NextFrame(token);
}

void LoopPlayer::Resume(float transition) {
  if (!IsPaused()) return;
  // Read before the pause is lifted: a fade-out that had come down to 0.4 turns upwards from 0.4
  // and not from 0.
  const float heard = Source()->IsPlaying() ? Source()->Volume() : 0;
  SetPaused(false);
  ApplyPause();
  if (!_currentKey.empty()) FadeIn(transition, heard);
}

void LoopPlayer::FadeIn(float transition, float from) {
  _fadeOut.Cancel();
  // A cut needs no starting volume and goes straight to _share.
  if (transition > 0) Source()->SetVolume(from);
  Source()->SetVolume(_share, transition);
}

void LoopPlayer::Dispose() {
  SoundPlayer::Dispose();
  _fadeOut.Cancel();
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
