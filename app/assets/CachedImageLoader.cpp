/*
 * Loads pictures by URL, scales them down and keeps the recently used ones in memory.
 * LoadImageAsync asks the cache, waits for a free request place and calls DownloadAsync, which
 * fetches the file and has a worker decode it. The cache and both counters are shared by all calls
 * and have no lock, so the code handed to OnWorker must leave them alone. The default texture is
 * never cached, which lets a later call try again.
 */
#include "app/assets/CachedImageLoader.h"

#include <algorithm>
#include <map>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

// 16,777,216 pixels in total, enough for 14 pictures of 1080 x 1080 (16,329,600) but not for 15.
constexpr std::size_t MostKeptPixels = 16 << 20;
// A small file can hold a picture of many pixels.
constexpr int MostDecodedAtOnce = 3;

class PictureCache {
 public:
  std::shared_ptr<Texture> Find(const std::string& name) {
    const auto kept = _pictures.find(name);
    if (kept == _pictures.end()) return nullptr;
    // A running number serves as the time of use: the smallest LastUse marks the picture unused
    // for longest.
    kept->second.LastUse = ++_uses;
    return kept->second.Picture;
  }
  void Add(const std::string& name, const std::shared_ptr<Texture>& picture) {
    _pictures[name] = {picture, ++_uses};
    // The picture just added has the highest LastUse, so it is never the one dropped. The size
    // check keeps it even if it exceeds the limit alone.
    while (_pictures.size() > 1 && KeptPixels() > MostKeptPixels) {
      // It stays where it is shown.
      _pictures.erase(std::ranges::min_element(
          _pictures, {}, [](const auto& kept) { return kept.second.LastUse; }));
    }
  }
  // Unlike dropping an entry in Add, which gives up one share, this destroys the textures
  // themselves.
  void Destroy() {
    for (const auto& [name, kept] : _pictures) kept.Picture->Destroy();
    _pictures.clear();
  }

 private:
  struct Kept {
    std::shared_ptr<Texture> Picture;
    std::int64_t LastUse = 0;
  };

  std::size_t KeptPixels() const {
    std::size_t pixels = 0;
    for (const auto& [name, kept] : _pictures) pixels += kept.Picture->Pixels().size();
    return pixels;
  }

  std::map<std::string, Kept> _pictures;
  std::int64_t _uses = 0;
};

const AppStatic<PictureCache> Cache;
const AppStatic<int> RequestCount{[] { return 0; }}, DecodeCount{[] { return 0; }};

// Takes one of the places for as long as it lives.
struct Place {
  // Being a local of the coroutine, it gives the place back on every way out, including an
  // exception. A copy would count down twice, hence the deleted copy constructor.
  explicit Place(int& count) : _count(count) { ++_count; }
  ~Place() { --_count; }
  Place(const Place&) = delete;

 private:
  int& _count;
};

Task<std::shared_ptr<Texture>> DownloadAsync(std::string url, int longestSide, CancelToken token) {
  // Held until decoding ends, so a file waiting for its turn to be decoded still uses one of the
  // request places.
  const Place place(*RequestCount);
  HttpRequest request;
  request.Url = std::move(url);
  HttpResponse response = co_await SendHttp(std::move(request), token);
  if (!response.IsSuccess()) co_return nullptr;
  if (*DecodeCount >= MostDecodedAtOnce) {
    co_await WaitUntil([] { return *DecodeCount < MostDecodedAtOnce; }, token);
  }
  // Taken after the wait, so that those who wait do not count as decoding.
  const Place decoding(*DecodeCount);
  // The lambda owns the file's bytes, so the worker does not depend on the response.
  co_return co_await OnWorker([file = std::move(response.Body), longestSide] {
    return CachedImageLoader::Decode(file, longestSide);
  });
}

}  // namespace

std::shared_ptr<Texture> CachedImageLoader::Decode(std::string_view file, int longestSide) {
  std::shared_ptr<Texture> picture = Texture::Decode(file);
  // No picture counts as side 0 and so leaves by the next return, as null.
  const int side = picture ? std::max(picture->Width(), picture->Height()) : 0;
  if (side <= longestSide) return picture;
  // With a limit of 1080, 4000 x 3000 becomes 1080 x 810. The division rounds down, so 5000 x 2
  // would get height 0; the max makes it 1.
  const auto reduced = [&](int length) { return std::max(1, length * longestSide / side); };
  return picture->Scaled(reduced(picture->Width()), reduced(picture->Height()));
}

Task<std::shared_ptr<Texture>> CachedImageLoader::LoadImageAsync(std::string url, CancelToken token,
                                                                 int longestSide) {
  if (url.empty()) co_return DefaultTexture();
  // The size is part of the key, so an icon of 320 never stands in for the same picture at 1080.
  const std::string name = std::to_string(longestSide) + " " + url;
  if (const auto known = Cache->Find(name)) co_return known;

  // Outside the try block, so a cancellation during this wait reaches the caller; one during the
  // download yields the default texture instead.
  if (*RequestCount >= MAX_PARALLEL_COUNT) {
    co_await WaitUntil([] { return *RequestCount < MAX_PARALLEL_COUNT; }, token);
  }
  try {
    if (const auto texture = co_await DownloadAsync(url, longestSide, token)) {
      Cache->Add(name, texture);
      co_return texture;
    }
  } catch (const Canceled&) {
  }
  co_return DefaultTexture();
}

Task<std::shared_ptr<Texture>> CachedImageLoader::LoadUserIconAsync(std::string url,
                                                                    CancelToken token) {
  const std::shared_ptr<Texture> icon =
      co_await LoadImageAsync(std::move(url), token, LongestIconSide);
  // Compares pointers, not contents: being the default texture itself is how a missing picture is
  // recognized.
  if (icon != DefaultTexture()) co_return icon;
  co_return co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Texture>(
      "imgProfileDefault@2x", token);
}

void CachedImageLoader::ClearCache() { Cache->Destroy(); }

}  // namespace Zorvan
