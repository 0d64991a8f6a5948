/*
 * Turns a key into a master data record, the record into a clip loaded by its address, and the
 * clip into sound, with one source for music and another for effects. PlayBgm and PlaySe check and
 * look up at once, then leave the loading to a coroutine that nobody waits for. _currentBgm holds
 * the key of the music last asked for, by which a late load sees that it has been overtaken. _fade
 * is the one animation of the music's volume.
 */
#include "app/startup/sound/SoundManager.h"

#include "app/core/MainSystem.h"
#include "app/core/Prefs.h"
#include "app/masterdata/MasterDataManager.h"
#include "app/masterdata/controllers/MasterBgmController.h"
#include "app/masterdata/controllers/MasterSeController.h"
#include "app/startup/assets/RemoteAssetManager.h"
#include "engine/assets/AssetError.h"
#include "engine/audio/AudioMixer.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

void SoundManager::OnCreate() {
  AudioMixer& mixer = Platform::Current().Audio();
  _bgmAudioSource = mixer.CreateSource();
  _seAudioSource = mixer.CreateSource();
}

void SoundManager::PlayBgm(std::string key, float transition, bool enforceRestart, bool isOneShot) {
  const MasterDataManager& master = MasterDataManager::Current();
  if (!master.IsInitialized() || (key == _currentBgm && !enforceRestart)) return;
  const MasterBgm* music = master.Bgm->GetRecordByKey(key);
  if (!music) return;
  _currentBgm = key;
  PlayBgmAsync(MasterBgmExtensions::ToSoundData(*music), transition, isOneShot).Forget();
}

Task<> SoundManager::PlayBgmAsync(SoundData music, float transition, bool isOneShot) {
  // Loads may end in another order than they began. If B is asked for while A loads, A finds B's
  // key here afterwards and gives up; after StopBgm it finds an empty one.
  const std::string wanted = _currentBgm;
  const auto clip = co_await LoadAsync(music.Address, LifeToken());
  if (!clip || wanted != _currentBgm) co_return;
  // A fade-out still running would go on writing to the same source, and stop the new music on
  // reaching 0.
  _fade.Stop();
  _bgmAudioSource->SetClip(clip);
  _bgmAudioSource->SetLoop(!isOneShot);
  _bgmAudioSource->SetMute(!Prefs::BgmOn.Get());
  _bgmAudioSource->Play();
  // A user volume of 0.5 and a factor of 0.8 fade in to 0.4.
  const float volume = Prefs::BgmVolume.Get() * music.VolumeFactor;
  _fade = Animate(this, 0.f, volume, transition,
                  [source = _bgmAudioSource](float now) { source->SetVolume(now); },
                  {.Clock = TimeKind::Unscaled});
}

void SoundManager::StopBgm(float transition) {
  // Without the key, a load under way drops its clip, and the same music can be asked for again
  // without enforcing a restart.
  _currentBgm.clear();
  _fade.Stop();
  _fade = Animate(this, _bgmAudioSource->Volume(), 0.f, transition,
                  [source = _bgmAudioSource](float now) {
                    source->SetVolume(now);
                    if (now == 0) source->Stop();
                  },
                  {.Clock = TimeKind::Unscaled});
}

void SoundManager::PlaySe(const std::string& key, float volume) {
  const MasterDataManager& master = MasterDataManager::Current();
  if (!master.IsInitialized() || !Prefs::SeOn.Get()) return;
  if (const MasterSe* sound = master.Se->GetRecordByKey(key)) {
    PlaySeAsync(MasterSeExtensions::ToSoundData(*sound), volume).Forget();
  }
}

Task<> SoundManager::PlaySeAsync(SoundData sound, float volume) {
  std::shared_ptr<AudioClip> clip = _effects[sound.Address];
  // The lookup above leaves an empty entry for a new address. A failed load keeps it empty, so the
  // next call tries again.
  if (!clip) clip = _effects[sound.Address] = co_await LoadAsync(sound.Address, LifeToken());
  if (!clip) co_return;
  // A given volume replaces the user's and is not scaled by it: 1.5 with a factor of 0.8 plays at
  // 1.2.
  const float loudness = volume < 0 ? Prefs::SeVolume.Get() : volume;
  _seAudioSource->PlayOneShot(clip, loudness * sound.VolumeFactor);
}

// A sound that is missing is no reason to stop anything else.
Task<std::shared_ptr<AudioClip>> SoundManager::LoadAsync(std::string address, CancelToken token) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  try {
    const auto clip = co_await assets.LoadAssetAsync<AudioClip>(address, token);
    assets.ReleaseAsset(address);
    co_return clip;
  } catch (const AssetError&) {
    co_return nullptr;
  }
}

}  // namespace Zorvan
