#pragma once

#include <set>
#include <string>
#include <vector>

#include "engine/assets/AssetLoader.h"

namespace Zorvan {

// Keys to ask the loader for: only such as the catalogue knows, in their order.
class AssetRequest {
 public:
  AssetRequest(const std::vector<std::string>& keys, const std::set<std::string>& validKeys) {
    for (const std::string& key : keys) {
      const bool isKnown =
          validKeys.contains(key) || !AssetLoader::Current().CatalogFilesOf(key).empty();
      if (isKnown) _keys.push_back(key);
    }
  }

  const std::vector<std::string>& Keys() const { return _keys; }

 private:
  std::vector<std::string> _keys;
};

}  // namespace Zorvan
