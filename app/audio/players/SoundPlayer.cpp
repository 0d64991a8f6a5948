#include "app/audio/players/SoundPlayer.h"

#include <algorithm>

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/players/SoundAsset.h"
#include "app/audio/settings/SoundSettings.h"
#include "app/core/MainSystem.h"
#include "engine/assets/AssetFolder.h"
#include "engine/assets/AssetLoader.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/App.h"
#include "engine/core/Restart.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"

namespace Zorvan {

namespace {

// The player holds what it plays, so the catalogue need not. A sound that is missing is no reason
// to stop anything else.
template <class T>
Task<std::shared_ptr<T>> LoadAsync(std::string address, CancelToken token) {
  RemoteAssetManager& assets = *MainSystem::Instance()->RemoteAssets;
  // The title's buttons can be pressed before the catalogue has come: nothing is missing then.
  if (!assets.IsUpToDate() && !AssetLoader::Current().Has(address)) co_return nullptr;
  const std::shared_ptr<T> asset = co_await OrNone(assets.LoadAssetAsync<T>(address, token), token);
  if (asset) assets.ReleaseAsset(address);
  token.ThrowIfCanceled();
  co_return asset;
}

}  // namespace

void SoundPlayer::Init(std::shared_ptr<AudioSource> audioSource, SoundSettings& settings,
                       CancelToken token) {
  _source = std::move(audioSource);
  _settings = &settings;
  _ownerToken = token;
  _play = CancelSource::Linked({token});
  settings.IsOn.Subscribe(_subscriptions, [this] { UpdateMute(); });
  settings.Volume.Subscribe(_subscriptions, [this](float volume) { SetLevel(volume); });
}

void SoundPlayer::Dispose() {
  _subscriptions.Clear();
  _play.Cancel();
}

void SoundPlayer::SetForceMute(bool isMuted) {
  _forceMute = isMuted;
  UpdateMute();
}

void SoundPlayer::UpdateMute() {
  _source->SetMute(!_settings->IsOn.Value() || _forceMute);
}
bool SoundPlayer::IsMute() const {
  return _source->IsMuted();
}
float SoundPlayer::ChannelVolume() const {
  return _settings->Volume.Value();
}

void SoundPlayer::OnVolumeAdjustmentRateChanged(float rate) {
  _volumeAdjustmentRate = rate;
  SetLevel(ChannelVolume());
}

void SoundPlayer::SetLevel(float level) {
  _level = level;
  _source->SetVolume(_volumeAdjustmentRate * level);
}

void SoundPlayer::CancelPending() {
  Restart(_play, {_ownerToken});
}

void SoundPlayer::StopAudioSource() {
  CancelPending();
  _isPaused = false;
  _source->Stop();
  _source->SetClip(nullptr);
}

void SoundPlayer::SetPaused(bool isPaused) {
  _isPaused = isPaused;
  isPaused ? _source->Pause() : _source->Unpause();
}

Task<> SoundPlayer::PlayAsync(SoundData data, float volume, bool isOneShot) {
  const std::string address = data.Address.Str();
  if (address.empty()) throw Canceled();
  StopAudioSource();
  const CancelToken token = _play.Token();
  volume *= data.VolumeFactor;
  if (_fades == 0) SetLevel(volume);

  if (address.ends_with(".asset")) {
    const auto asset = co_await LoadAsync<SoundAsset>(address, token);
    if (asset) co_await PlaySoundAssetAsync(asset, volume, token);
    co_return;
  }
  std::shared_ptr<AudioClip> clip = BuiltInClip(address);
  if (!clip) clip = co_await LoadAsync<AudioClip>(address, token);
  if (clip) PlayAudioClipInternal(clip, volume, isOneShot);
}

Task<> SoundPlayer::PlaySoundAssetAsync(std::shared_ptr<SoundAsset> asset, float volume,
                                        CancelToken token) {
  for (const SoundAsset::Track& track : asset->Tracks) {
    PlayAudioClipInternal(track.Clip, volume, !track.IsLoop);
    if (track.IsLoop) break;
    co_await Delay(track.Clip->Seconds(), token);
  }
}

void SoundPlayer::PlayAudioClipInternal(std::shared_ptr<AudioClip> clip, float volume,
                                        bool isOneShot) {
  _source->SetClip(std::move(clip));
  // A fade has the say, or its sound would begin with a frame at full volume.
  if (_fades == 0) SetLevel(volume);
  _source->SetLoop(!isOneShot);
  _source->Play();
  if (_isPaused) _source->Pause();
}

Task<> SoundPlayer::PlayOneShotAsync(SoundData data, float volume) {
  const std::string address = data.Address.Str();
  if (address.empty()) throw Canceled();
  if (const auto clip = BuiltInClip(address)) {
    _source->PlayOneShot(clip, data.VolumeFactor);
  } else if (const auto loaded = co_await LoadAsync<AudioClip>(address, _play.Token())) {
    _source->PlayOneShot(loaded, data.VolumeFactor * volume);
  }
}

std::shared_ptr<AudioClip> SoundPlayer::BuiltInClip(const std::string& address) {
  if (std::ranges::count(ResourceAssetKeys(), address) == 0) return nullptr;
  std::shared_ptr<AudioClip>& clip = _builtInClips[address];
  if (clip) return clip;
  const std::string name(WithoutSuffix(std::string_view(address).substr(address.rfind('/') + 1)));
  if (const auto file = ReadAssetFile("sounds/" + name)) clip = DecodeAsset<AudioClip>(*file, name);
  return clip;
}

Task<> SoundPlayer::FadeInAsync(float volume, float duration, CancelToken token) {
  return FadeAsync(0, volume, duration, token);
}

Task<> SoundPlayer::FadeOutAsync(float duration, CancelToken token) {
  return FadeAsync(_level, 0, duration, token);
}

Task<> SoundPlayer::FadeAsync(float from, float to, float duration, CancelToken token) {
  const CancelToken owner = _ownerToken;
  ++_fades;
  _fadeTarget = to;
  try {
    for (float elapsed = 0; elapsed < duration; elapsed += App::Current().Time().UnscaledDelta()) {
      SetLevel(std::lerp(from, to, elapsed / duration));
      co_await NextFrame(token);
    }
  } catch (const Canceled&) {
    if (!owner.IsCanceled()) --_fades;
    throw;
  }
  --_fades;
  SetLevel(to);
}

}  // namespace Zorvan
