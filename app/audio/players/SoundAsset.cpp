/*
 * Turns the text of a sound asset into its list of tracks, loading the clip of each line as it is
 * read.
 */
#include "app/audio/players/SoundAsset.h"

#include <sstream>

namespace Zorvan {

template <>
std::shared_ptr<SoundAsset> DecodeAsset(std::string_view bytes, const std::string& key) {
  const auto asset = std::make_shared<SoundAsset>();
  std::istringstream lines{std::string(bytes)};
  for (std::string line; std::getline(lines, line);) {
    std::string address, way;
    std::istringstream(line) >> address >> way;
    // Blank lines and those that begin with # name no clip.
    if (address.empty() || address.starts_with('#')) continue;
    asset->Tracks.push_back({AssetLoader::Current().Load<AudioClip>(address), way == "loop"});
  }
  return asset;
}

}  // namespace Zorvan
