#pragma once

#include <string>
#include <vector>

#include "engine/core/Task.h"

namespace Zorvan {

// The scenes that an area is made of.
class AreaSceneAssets {
 public:
  // One after the other; the last that loads becomes the active one. Cancelled when none does.
  Task<> LoadAsync(std::vector<std::string> keys, CancelToken token);
  Task<> UnloadAsync();

 private:
  std::vector<std::string> _loadedSceneKeys;
};

}  // namespace Zorvan
