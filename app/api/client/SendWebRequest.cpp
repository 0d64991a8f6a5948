/*
 * Turns the HTTP client's callback into a task that can be awaited.
 */
#include "app/api/client/SendWebRequest.h"

#include "app/api/client/ClientHost.h"
#include "engine/http/HttpClient.h"

namespace Zorvan {

Task<HttpResponse> SendWebRequest(HttpRequest request, CancelToken token) {
  token.ThrowIfCanceled();
  const CompletionSource<HttpResponse> answer(token);
  const std::shared_ptr<HttpCall> call =
      ClientHost::Current().Http->Send(std::move(request), [answer](HttpResponse response) {
        answer.TrySetResult(std::move(response));
      });
  // The destructor runs on every way out of the coroutine, so a cancelled wait cancels the
  // exchange as well. After an answer it also calls Cancel.
  const struct Abandon {
    HttpCall& Call;
    ~Abandon() { Call.Cancel(); }
  } abandonUnlessEnded{*call};
  co_return co_await answer.GetTask();
}

}  // namespace Zorvan
