#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>

namespace Zorvan::Studio {

// What this machine has made before, by the code that it was made from: a fresh checkout, or a
// change that is taken back, finds it here.
class ArtCache {
 public:
  using Files = std::map<std::string, std::string>;

  // Without a folder it keeps nothing.
  explicit ArtCache(std::filesystem::path folder) : _folder(std::move(folder)) {}
  // Below the user's cache folder, unless ZORVAN_ART_CACHE names another one or is empty.
  static std::filesystem::path UsualFolder();

  std::optional<Files> Find(const std::string& work, const std::string& stamp) const;
  // In the place of the oldest, if there are many. A full disk is no reason to fail.
  void Keep(const std::string& work, const std::string& stamp, const Files& files) const;

 private:
  std::filesystem::path ShelfOf(const std::string& work) const;

  std::filesystem::path _folder;
};

}  // namespace Zorvan::Studio
