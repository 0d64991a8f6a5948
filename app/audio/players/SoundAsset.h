#pragma once

#include <memory>
#include <vector>

#include "engine/assets/AssetLoader.h"

namespace Zorvan {

// Clips that play one after the other, such as an opening and a loop. Its file, "….asset", names a
// clip of the same bundle on each line, with " loop" behind one that repeats.
struct SoundAsset {
  struct Track {
    std::shared_ptr<AudioClip> Clip;
    bool IsLoop = false;
  };

  std::vector<Track> Tracks;
};

template <>
std::shared_ptr<SoundAsset> DecodeAsset(std::string_view bytes, const std::string& key);

}  // namespace Zorvan
