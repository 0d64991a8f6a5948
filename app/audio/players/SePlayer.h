#pragma once

#include "app/audio/players/SoundPlayer.h"

namespace Zorvan {

// Sound effects, any number at a time.
class SePlayer : public SoundPlayer {
 public:
  void Play(const std::string& key) { Play(key, ChannelVolume()); }
  void Play(const std::string& key, float volume);

 protected:
  std::span<const std::string_view> ResourceAssetKeys() const override;
};

}  // namespace Zorvan
