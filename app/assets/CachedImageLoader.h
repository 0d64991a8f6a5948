#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "engine/core/Task.h"
#include "engine/graphics/Texture.h"

namespace Zorvan {

// Pictures by their address. They come from strangers, so they are kept no larger than they are shown,
// and the latest only.
class CachedImageLoader {
 public:
  static constexpr int MAX_PARALLEL_COUNT = 10;
  // On a screen of the reference width.
  static constexpr int LongestSide = 1080, LongestIconSide = 320;
  // Stands in for a picture that is missing.
  static const std::shared_ptr<Texture>& DefaultTexture() { return Texture::White(); }

  // None for what is no picture. Slow; it may run on any thread.
  static std::shared_ptr<Texture> Decode(std::string_view file, int longestSide = LongestSide);
  // Never none; only a wait for its turn can be cancelled.
  static Task<std::shared_ptr<Texture>> LoadImageAsync(std::string url, CancelToken token = {},
                                                       int longestSide = LongestSide);
  // The usual profile icon stands in for a missing one.
  static Task<std::shared_ptr<Texture>> LoadUserIconAsync(std::string url, CancelToken token = {});
  // Destroys the pictures, also where they are still shown.
  static void ClearCache();
};

}  // namespace Zorvan
