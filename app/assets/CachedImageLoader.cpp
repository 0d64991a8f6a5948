#include "app/assets/CachedImageLoader.h"

#include <map>

#include "app/assets/RemoteAssetManager.h"
#include "app/core/MainSystem.h"
#include "engine/core/AppStatic.h"
#include "engine/core/Tasks.h"
#include "engine/core/Wait.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

namespace {

const AppStatic<std::map<std::string, std::shared_ptr<Texture>>> TextureCache;
const AppStatic<int> RequestCount{[] { return 0; }};

// Takes a download's place for as long as it lives.
struct Place {
  Place() { ++*RequestCount; }
  ~Place() { --*RequestCount; }
};

Task<std::shared_ptr<Texture>> DownloadAsync(std::string url, CancelToken token) {
  const Place place;
  HttpRequest request;
  request.Url = std::move(url);
  HttpResponse response = co_await SendHttp(std::move(request), token);
  if (!response.IsSuccess()) co_return nullptr;
  co_return co_await OnWorker([file = std::move(response.Body)] { return Texture::Decode(file); });
}

}  // namespace

Task<std::shared_ptr<Texture>> CachedImageLoader::LoadImageAsync(std::string url,
                                                                 CancelToken token) {
  if (url.empty()) co_return DefaultTexture();
  const auto known = TextureCache->find(url);
  if (known != TextureCache->end()) co_return known->second;

  if (*RequestCount >= MAX_PARALLEL_COUNT) {
    co_await WaitUntil([] { return *RequestCount < MAX_PARALLEL_COUNT; }, token);
  }
  try {
    if (const auto texture = co_await DownloadAsync(url, token)) {
      co_return (*TextureCache)[url] = texture;
    }
  } catch (const Canceled&) {
  }
  co_return DefaultTexture();
}

Task<std::shared_ptr<Texture>> CachedImageLoader::LoadUserIconAsync(std::string url,
                                                                    CancelToken token) {
  const std::shared_ptr<Texture> icon = co_await LoadImageAsync(std::move(url), token);
  if (icon != DefaultTexture()) co_return icon;
  co_return co_await MainSystem::Instance()->RemoteAssets->LoadAssetAsync<Texture>(
      "imgProfileDefault@2x", token);
}

void CachedImageLoader::ClearCache() {
  for (const auto& [url, texture] : *TextureCache) texture->Destroy();
  TextureCache->clear();
}

}  // namespace Zorvan
