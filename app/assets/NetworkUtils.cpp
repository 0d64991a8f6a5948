/*
 * Downloads bytes, text or pictures, with DownloadDataAsync doing the transfer for all three.
 * Failures are logged by Fail and leave as Canceled, so callers handle one exception. Nothing is
 * cached here: each call fetches anew.
 */
#include "app/assets/NetworkUtils.h"

#include "app/assets/CachedImageLoader.h"
#include "engine/assets/LoadedBytes.h"
#include "engine/core/Tasks.h"
#include "engine/graphics/Texture.h"
#include "engine/platform/Platform.h"
#include "engine/text/Terminal.h"

namespace Zorvan::NetworkUtils {

namespace {

// Never returns, so the code after a call can rely on the checked condition.
[[noreturn]] void Fail(const std::string& url, std::string_view kind, const std::string& message) {
  Terminal::Tell("Download Failed: " + url + "\n" + std::string(kind) + "\n" + message);
  throw Canceled();
}

}  // namespace

Task<std::string> DownloadDataAsync(std::string url, CancelToken token) {
  // An empty address ends as cancelled too, but without a log entry.
  if (url.empty()) throw Canceled();
  HttpRequest request;
  request.Url = url;
  HttpResponse response = co_await SendHttp(std::move(request), token);
  if (!response.IsSuccess()) Fail(url, ToString(response.Result), response.Error);
  co_return std::move(response.Body);
}

Task<std::string> DownloadTextAsync(std::string url, CancelToken token) {
  std::string text = co_await DownloadDataAsync(std::move(url), token);
  // The three bytes of the UTF-8 byte order mark would otherwise be the start of the text and
  // could upset a parser.
  constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF";
  if (text.starts_with(byteOrderMark)) text.erase(0, byteOrderMark.size());
  co_return text;
}

Task<std::shared_ptr<Texture>> DownloadTexture2DAsync(std::string url, CancelToken token) {
  // The address is copied, not moved, because the messages below still need it.
  const std::string file = co_await DownloadDataAsync(url, token);
  const std::shared_ptr<Texture> texture =
      co_await OnWorker([file] { return CachedImageLoader::Decode(file); });
  // The decoding does not see the token, so a cancellation in the meantime is noticed here, before
  // the picture is reported or counted.
  token.ThrowIfCanceled();
  if (!texture) Fail(url, ToString(HttpResult::DataProcessingError), "no picture");
  try {
    // A place can hang out any number of them.
    co_return CountLoaded(texture, texture->Pixels().size_bytes());
  } catch (const NoSpaceError& error) {
    Fail(url, ToString(HttpResult::DataProcessingError), error.what());
  }
}

}  // namespace Zorvan::NetworkUtils
