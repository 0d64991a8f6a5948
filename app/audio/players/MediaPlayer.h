#pragma once

#include <memory>
#include <vector>

#include "engine/core/Subscription.h"

namespace Zorvan {

class AudioSource;
class SoundSettings;

// Keeps the sources of videos and the like as loud as the media channel is.
class MediaPlayer {
 public:
  void Init(SoundSettings& settings);
  void Dispose() { _subscriptions.Clear(); }

  void AddAudioSource(const std::shared_ptr<AudioSource>& audioSource);
  // The source stays as it is.
  void RemoveAudioSource(const std::shared_ptr<AudioSource>& audioSource);
  void OnVolumeAdjustmentRateChanged(float rate);

 private:
  void Apply() const;

  SoundSettings* _settings = nullptr;
  // One that its owner drops falls silent, also when it was not removed.
  std::vector<std::weak_ptr<AudioSource>> _audioSources;
  float _volumeAdjustmentRate = 1;
  SubscriptionBag _subscriptions;
};

}  // namespace Zorvan
