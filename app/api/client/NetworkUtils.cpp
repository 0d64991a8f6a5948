/*
 * Waits for one web request and moves the body out of its response; the error text goes only to
 * stderr, since Canceled carries none of it.
 */
#include "app/api/client/NetworkUtils.h"

#include <cstdio>

#include "app/api/client/SendWebRequest.h"

namespace Zorvan::NetworkUtils {

Task<std::string> DownloadTextAsync(std::string url, CancelToken token) {
  HttpResponse response = co_await SendWebRequest({.Url = url}, token);
  if (response.IsSuccess()) co_return std::move(response.Body);
  std::fprintf(stderr, "Download Failed: %s %s\n", url.c_str(), response.Error.c_str());
  throw Canceled();
}

}  // namespace Zorvan::NetworkUtils
