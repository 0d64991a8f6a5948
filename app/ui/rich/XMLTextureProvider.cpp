/*
 * Downloads pictures by web address and keeps them, so that requests for one address share a
 * download. A request looks in the cache, starts or joins a download, waits for its end and then
 * looks in the cache again. The coroutines hold the cache itself and not the provider, so a
 * download can end after its provider is gone.
 */
#include "app/ui/rich/XMLTextureProvider.h"

#include "engine/assets/PicturesAhead.h"
#include "engine/core/Guard.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"

namespace Zorvan {

XMLTextureProvider::XMLTextureProvider() : _cache(std::make_shared<Cache>()) {}

Task<std::shared_ptr<Texture>> XMLTextureProvider::RequestAsync(std::string url,
                                                                CancelToken token) {
  return RequestAsync(_cache, std::move(url), token);
}

Task<std::shared_ptr<Texture>> XMLTextureProvider::RequestAsync(std::shared_ptr<Cache> cache,
                                                                std::string url,
                                                                CancelToken token) {
  const auto known = cache->Textures.find(url);
  // A texture that is no longer usable counts as missing and is downloaded again.
  if (known != cache->Textures.end() && IsUsable(known->second)) co_return known->second;
  if (!cache->Downloads.contains(url)) {
    const Task<> download = DownloadAsync(cache, url);
    // A download that ended at once has already erased its own entry; stored now, it would stay
    // there and block later tries.
    if (download.IsPending()) cache->Downloads[url] = download;
  }
  if (cache->Downloads.contains(url)) {
    // Each caller waits on a source of its own, so its token ends this wait and not the shared
    // download.
    const CompletionSource<> done(token);
    cache->Downloads[url].OnEnd([done] { done.TrySetResult(); });
    co_await done.GetTask();
  }
  const auto loaded = cache->Textures.find(url);
  co_return loaded == cache->Textures.end() ? nullptr : loaded->second;
}

Task<> XMLTextureProvider::DownloadAsync(std::shared_ptr<Cache> cache, std::string url) {
  HttpRequest request;
  request.Url = url;
  const HttpResponse response = co_await SendHttp(std::move(request));
  if (response.IsSuccess()) {
    std::shared_ptr<Texture> texture;
    // A text can name any number of them.
    RunGuarded([&] { texture = PicturesAhead::Open(response.Body); });
    if (texture) {
      co_await OnWorker([texture] { return texture->Pixels().size(); });
      cache->Textures[url] = texture;
    }
  }
  cache->Downloads.erase(url);
}

void XMLTextureProvider::DestroyTextures() {
  for (const auto& [url, texture] : _cache->Textures) {
    if (IsUsable(texture)) texture->Destroy();
  }
  _cache->Textures.clear();
}

}  // namespace Zorvan
