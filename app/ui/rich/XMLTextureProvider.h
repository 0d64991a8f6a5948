#pragma once

#include <map>
#include <memory>
#include <string>

#include "engine/core/Task.h"

namespace Zorvan {

class Texture;

// Pictures by web address, each downloaded once for all who want it.
class XMLTextureProvider {
 public:
  XMLTextureProvider();

  // None when it can't be had; the next request tries again. A cancelled caller stops waiting, and
  // the download goes on for the others.
  Task<std::shared_ptr<Texture>> RequestAsync(std::string url, CancelToken token = {});
  void DestroyTextures();

 private:
  struct Cache {
    std::map<std::string, std::shared_ptr<Texture>> Textures;
    std::map<std::string, Task<>> Downloads;
  };
  static Task<> DownloadAsync(std::shared_ptr<Cache> cache, std::string url);
  static Task<std::shared_ptr<Texture>> RequestAsync(std::shared_ptr<Cache> cache, std::string url,
                                                     CancelToken token);

  // Downloads under way outlive their owner.
  std::shared_ptr<Cache> _cache;
};

}  // namespace Zorvan
