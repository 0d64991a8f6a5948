/*
 * Reads the files that come with the app from one folder, which the environment can replace, and
 * lets keys do without their suffix.
 */
#include "engine/assets/AssetFolder.h"

#include <cstdlib>
#include <filesystem>

#include "engine/platform/InProject.h"
#include "engine/store/ReadFile.h"

namespace Zorvan {

namespace fs = std::filesystem;

std::string AssetFolder() {
  const char* chosen = std::getenv("ZORVAN_ASSETS");
  return chosen ? chosen : InProject("/assets");
}

std::optional<std::string> ReadAssetFile(std::string_view path) {
  if (path.find("..") != std::string_view::npos || path.starts_with('/')) return std::nullopt;
  const fs::path file = fs::path(AssetFolder()) / path;
  auto bytes = ReadFile(file);
  if (bytes || file.has_extension()) return bytes;
  std::error_code error;
  // Of several files with this stem, the first one listed wins, in no fixed order. A folder that
  // can't be opened lists nothing.
  for (const auto& entry : fs::directory_iterator(file.parent_path(), error)) {
    if (entry.path().stem() == file.filename()) return ReadFile(entry.path());
  }
  return std::nullopt;
}

std::string_view WithoutSuffix(std::string_view key) {
  const std::size_t dot = key.rfind('.');
  const std::size_t slash = key.rfind('/');
  // A dot in a folder's name is no suffix: "v1.2/bell" stays whole.
  const bool hasSuffix = dot != key.npos && (slash == key.npos || dot > slash);
  return hasSuffix ? key.substr(0, dot) : key;
}

}  // namespace Zorvan
