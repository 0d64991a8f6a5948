/*
 * Files are grouped under their suffixless names, so a lookup tries the key both without its
 * suffix and as given.
 */
#include "engine/assets/FilesByKey.h"

#include "engine/assets/AssetFolder.h"

namespace Zorvan {

std::size_t FilesByKey::Add(const std::string& file) {
  std::set<std::string>& alike = _files[std::string(WithoutSuffix(file))];
  alike.insert(file);
  return alike.size();
}

std::vector<std::string> FilesByKey::Find(std::string_view key) const {
  // A set, as both names may lead to the same files.
  std::set<std::string> found;
  for (const std::string_view name : {WithoutSuffix(key), key}) {
    if (const auto files = _files.find(name); files != _files.end())
      found.insert(files->second.begin(), files->second.end());
  }
  return {found.begin(), found.end()};
}

}  // namespace Zorvan
