#include "app/assets/NetworkUtils.h"

#include <cstdio>

#include "app/assets/CachedImageLoader.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"

namespace Zorvan::NetworkUtils {

namespace {

[[noreturn]] void Fail(const std::string& url, std::string_view kind, const std::string& message) {
  std::fprintf(stderr, "Download Failed: %s\n%s\n%s\n", url.c_str(), std::string(kind).c_str(),
               message.c_str());
  throw Canceled();
}

}  // namespace

Task<std::string> DownloadDataAsync(std::string url, CancelToken token) {
  if (url.empty()) throw Canceled();
  HttpRequest request;
  request.Url = url;
  HttpResponse response = co_await SendHttp(std::move(request), token);
  if (!response.IsSuccess()) Fail(url, ToString(response.Result), response.Error);
  co_return std::move(response.Body);
}

Task<std::string> DownloadTextAsync(std::string url, CancelToken token) {
  std::string text = co_await DownloadDataAsync(std::move(url), token);
  constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
  if (text.starts_with(byteOrderMark)) text.erase(0, byteOrderMark.size());
  co_return text;
}

Task<std::shared_ptr<Texture>> DownloadTexture2DAsync(std::string url, CancelToken token) {
  const std::string file = co_await DownloadDataAsync(url, token);
  const std::shared_ptr<Texture> texture =
      co_await OnWorker([file] { return CachedImageLoader::Decode(file); });
  token.ThrowIfCanceled();
  if (!texture) Fail(url, ToString(HttpResult::DataProcessingError), "no picture");
  co_return texture;
}

}  // namespace Zorvan::NetworkUtils
