/*
 * Plays sounds on one audio source, either as the source's own clip or as one-shots on top of it.
 * An address that ends in .asset gives a list of tracks played in turn; any other is looked up
 * among the built-in clips and, failing that, loaded through the remote assets. The loads run on
 * the token of _play, so replacing it drops what is still on its way. Init has to come first,
 * since it sets the source, the settings and the tokens that the rest relies on.
 */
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
  // Without this check a sound that was cancelled while it loaded could still start over a newer
  // one.
  token.ThrowIfCanceled();
  co_return asset;
}

}  // namespace

void SoundPlayer::Init(std::shared_ptr<AudioSource> audioSource, SoundKind kind,
                       SoundSettings& settings, CancelToken token) {
  _source = std::move(audioSource);
  _source->SetGroup(SoundLevels::Current()[kind]);
  _settings = &settings;
  _ownerToken = token;
  _play = CancelSource::Linked({token});
}

float SoundPlayer::ChannelVolume() const {
  return _settings->Volume.Value();
}

void SoundPlayer::CancelPending() {
  Restart(_play, {_ownerToken});
}

void SoundPlayer::StopAudioSource() {
  CancelPending();
  _source->Stop();
  _source->SetClip(nullptr);
}

void SoundPlayer::ApplyPause() {
  _isPaused ? _source->Pause() : _source->Unpause();
}

Task<> SoundPlayer::PlayAsync(SoundData data, bool isOneShot) {
  const std::string address = data.Address.Str();
  // An empty address ends as a cancellation before anything is stopped, so what sounds already
  // goes on.
  if (address.empty()) throw Canceled();
  StopAudioSource();
  // Taken after the stop, which replaces _play: a token from before would already be cancelled.
  const CancelToken token = _play.Token();

  if (address.ends_with(".asset")) {
    const auto asset = co_await LoadAsync<SoundAsset>(address, token);
    if (asset) co_await PlaySoundAssetAsync(asset, token);
    co_return;
  }
  std::shared_ptr<AudioClip> clip = BuiltInClip(address);
  if (!clip) clip = co_await LoadAsync<AudioClip>(address, token);
  if (clip) PlayAudioClipInternal(clip, isOneShot);
}

Task<> SoundPlayer::PlaySoundAssetAsync(std::shared_ptr<SoundAsset> asset, CancelToken token) {
  for (const SoundAsset::Track& track : asset->Tracks) {
    PlayAudioClipInternal(track.Clip, !track.IsLoop);
    if (track.IsLoop) break;
    // An opening of 4 seconds with a loop behind it hands over after 4 seconds. Tracks listed
    // after a loop are not reached.
    co_await Delay(track.Clip->Seconds(), token);
  }
}

void SoundPlayer::PlayAudioClipInternal(std::shared_ptr<AudioClip> clip, bool isOneShot) {
  _source->SetClip(std::move(clip));
  _source->SetLoop(!isOneShot);
  _source->Play();
  // A clip that finishes loading during a pause is started and held at once, ready for ApplyPause
  // to let it go on.
  if (_isPaused) _source->Pause();
}

Task<> SoundPlayer::PlayOneShotAsync(SoundData data, float volume, double latest) {
  const std::string address = data.Address.Str();
  if (address.empty()) throw Canceled();
  if (const auto clip = BuiltInClip(address)) {
    _source->PlayOneShot(clip, data.VolumeFactor);
    co_return;
  }
  const double askedAt = App::Current().Time().UnscaledTime();
  const auto loaded = co_await LoadAsync<AudioClip>(address, _play.Token());
  // With latest at 0.5, a clip that took 0.7 seconds is dropped. The default, infinity, lets any
  // delay pass.
  const bool isInTime = App::Current().Time().UnscaledTime() - askedAt < latest;
  if (loaded && isInTime) _source->PlayOneShot(loaded, data.VolumeFactor * volume);
}

std::shared_ptr<AudioClip> SoundPlayer::BuiltInClip(const std::string& address) {
  if (std::ranges::count(ResourceAssetKeys(), address) == 0) return nullptr;
  // A reference into the map, so that a decoded clip is kept for later calls. If the file cannot
  // be read the entry stays null and the next call tries again.
  std::shared_ptr<AudioClip>& clip = _builtInClips[address];
  if (clip) return clip;
  // An address without a slash is taken from its start, because npos + 1 is 0.
  const std::string name(WithoutSuffix(std::string_view(address).substr(address.rfind('/') + 1)));
  if (const auto file = ReadAssetFile("sounds/" + name)) clip = DecodeAsset<AudioClip>(*file, name);
  return clip;
}

}  // namespace Zorvan
