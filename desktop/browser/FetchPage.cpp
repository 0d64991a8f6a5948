#include "desktop/browser/FetchPage.h"

#include <future>

#include "engine/http/CurlHttpClient.h"

namespace Zorvan {

HttpResponse FetchPage(HttpRequest request) {
  request.FollowsRedirects = false;
  request.LargestAnswer = 64 << 20;
  request.TimeoutSeconds = 8;
  // Without a wish for progress, the end is the one job that the client posts.
  std::promise<std::function<void()>> end;
  CurlHttpClient client([&end](std::function<void()> job) { end.set_value(std::move(job)); });
  HttpResponse response;
  client.Send(std::move(request), [&](HttpResponse answer) { response = std::move(answer); });
  end.get_future().get()();
  return response;
}

}  // namespace Zorvan
