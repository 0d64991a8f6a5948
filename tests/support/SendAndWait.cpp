/*
 * Sends the request through a client made for this call, then blocks until its answer can be
 * handled on the calling thread.
 */
#include "tests/support/SendAndWait.h"

#include <future>

#include "engine/http/CurlHttpClient.h"
#include "engine/http/HandlerHttpClient.h"

namespace Zorvan {

HttpResponse SendAndWait(HttpClient& client, HttpRequest request) {
  // The app's own client answers in a later frame, which would never come.
  std::promise<std::function<void()>> posted;
  // Only hands the job over; it runs below, on the waiting thread, so answer is never written from
  // another one.
  const HttpClient::Post post = [&](std::function<void()> job) { posted.set_value(job); };
  std::unique_ptr<HttpClient> own;
  if (const auto* local = dynamic_cast<HandlerHttpClient*>(&client)) {
    own = std::make_unique<HandlerHttpClient>(post, local->GetHandler());
  } else {
    own = std::make_unique<CurlHttpClient>(post);
  }
  std::future<std::function<void()>> job = posted.get_future();
  HttpResponse answer;
  own->Send(std::move(request), [&](HttpResponse response) { answer = std::move(response); });
  job.get()();
  return answer;
}

}  // namespace Zorvan
