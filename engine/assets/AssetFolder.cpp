#include "engine/assets/AssetFolder.h"

#include <cstdlib>
#include <fstream>
#include <iterator>

namespace Zorvan {

std::string AssetFolder() {
  const char* chosen = std::getenv("ZORVAN_ASSETS");
  return chosen ? chosen : ZORVAN_SOURCE_DIR "/assets";
}

std::optional<std::string> ReadAssetFile(std::string_view path) {
  if (path.find("..") != std::string_view::npos || path.starts_with('/')) return std::nullopt;
  std::ifstream file(AssetFolder() + "/" + std::string(path), std::ios::binary);
  if (!file) return std::nullopt;
  return std::string(std::istreambuf_iterator<char>(file), {});
}

}  // namespace Zorvan
