#include "app/audio/world/FieldSoundPlayer.h"

#include "app/assets/RemoteAssetManager.h"
#include "app/audio/SoundManager.h"
#include "app/core/MainSystem.h"
#include "engine/audio/AudioClip.h"
#include "engine/audio/AudioEmitter.h"

namespace Zorvan {

AudioSource& FieldSoundPlayer::AudioSource() {
  return Owner()->GetOrAdd<AudioEmitter>()->Source();
}

void FieldSoundPlayer::OnEnabled() {
  if (!_clip.Value().empty() && AudioSource().Clip()) AudioSource().Play();
}

void FieldSoundPlayer::OnFirstFrame() {
  SetData();
  if (!_clip.Value().empty()) PlayAsync().Forget();
}

void FieldSoundPlayer::SetData() {
  SeSoundSettings& settings = SoundManager::Current().SeSettings;
  settings.IsOn.Subscribe(this, [this](bool isOn) { AudioSource().SetMute(!isOn); });
  settings.Volume.Subscribe(this, [this](float volume) { AudioSource().SetVolume(volume); });
}

Task<> FieldSoundPlayer::PlayAsync() {
  const auto clip =
      co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<AudioClip>(_clip, LifeToken());
  MainSystem::Instance()->RemoteAssets->ReleaseAsset(_clip);
  AudioSource().SetClip(clip);
  AudioSource().SetLoop(true);
  if (IsActiveAndEnabled()) AudioSource().Play();
}

}  // namespace Zorvan
