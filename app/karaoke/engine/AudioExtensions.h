#pragma once

#include <memory>

#include "app/audio/settings/SoundSettings.h"
#include "engine/audio/AudioSource.h"
#include "engine/core/Wait.h"

namespace Zorvan {

inline Task<> PlayDelayAsync(std::shared_ptr<AudioSource> source, float delaySeconds,
                             CancelToken token) {
  co_await Delay(delaySeconds, token);
  source->Play();
}

inline float GetVolumeWithMuteStatus(const SoundSettings& setting) {
  return setting.Level();
}

}  // namespace Zorvan
