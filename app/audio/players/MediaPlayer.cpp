/*
 * Sets mute and volume on the registered sources when a setting or the adjustment rate changes or
 * a source is added. Init must come before the first source, as Apply reads _settings for each
 * one.
 */
#include "app/audio/players/MediaPlayer.h"

#include "app/audio/settings/SoundSettings.h"
#include "engine/audio/AudioSource.h"

namespace Zorvan {

void MediaPlayer::Init(SoundSettings& settings) {
  _settings = &settings;
  settings.IsOn.Subscribe(_subscriptions, [this] { Apply(); });
  settings.Volume.Subscribe(_subscriptions, [this] { Apply(); });
}

void MediaPlayer::AddAudioSource(const std::shared_ptr<AudioSource>& audioSource) {
  // Removing first keeps a source from being listed twice and clears out expired ones.
  RemoveAudioSource(audioSource);
  _audioSources.push_back(audioSource);
  Apply();
}

void MediaPlayer::RemoveAudioSource(const std::shared_ptr<AudioSource>& audioSource) {
  std::erase_if(_audioSources, [&](const std::weak_ptr<AudioSource>& source) {
    return source.expired() || source.lock() == audioSource;
  });
}

void MediaPlayer::OnVolumeAdjustmentRateChanged(float rate) {
  _volumeAdjustmentRate = rate;
  Apply();
}

void MediaPlayer::Apply() const {
  for (const std::weak_ptr<AudioSource>& registered : _audioSources) {
    if (const auto source = registered.lock()) {
      source->SetMute(!_settings->IsOn.Value());
      // The factors multiply: a rate of 0.5 at a channel volume of 0.8 gives 0.4.
      source->SetVolume(_volumeAdjustmentRate * _settings->Volume.Value());
    }
  }
}

}  // namespace Zorvan
