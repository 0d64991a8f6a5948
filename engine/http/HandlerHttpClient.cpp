/*
 * Runs the handler at once and passes its answer through HttpDownload, so that size limits, files
 * and resumed downloads apply here too. The result then goes to Finish, either directly or through
 * the timer given to SetDelay.
 */
#include "engine/http/HandlerHttpClient.h"

#include "engine/http/HttpDownload.h"

namespace Zorvan {

HandlerHttpClient::HandlerHttpClient(Post post, Handler handler)
    : HttpClient(std::move(post)), _handler(std::move(handler)) {}

void HandlerHttpClient::SetDelay(Delay delay, After after) {
  _delay = std::move(delay);
  _after = std::move(after);
}

void HandlerHttpClient::Start(Exchange exchange) {
  HttpRequest& request = exchange.Request;
  // Made before the handler runs, because it may add the Range header that the handler has to see.
  HttpDownload download(request);

  HttpResponse response;
  try {
    response = _handler(request);
  } catch (const std::exception& error) {
    response = HttpResponse::Answer(500, error.what());
  }

  double seconds = _delay ? _delay(request) : 0;
  // With a timeout of 5, a delay of 5 or of infinity becomes a failure after 5 seconds.
  if (request.TimeoutSeconds > 0 && seconds >= request.TimeoutSeconds) {
    seconds = request.TimeoutSeconds;
    response = HttpResponse::NoConnection("Request timeout");
  }
  // Only reached with infinity when there is no timeout: Finish is never called.
  if (std::isinf(seconds)) return;

  if (response.Status != 0 && response.Result != HttpResult::ConnectionError) {
    if (download.Begin(response.Status, response.Headers) && download.Write(response) &&
        exchange.Report) {
      exchange.Report(download.Received(), download.Received());
    }
    response = download.Finish(response.Status, std::move(response.Headers));
  }

  if (seconds <= 0) return exchange.Finish(std::move(response));
  _after(seconds, [finish = std::move(exchange.Finish),
                   answer = std::make_shared<HttpResponse>(std::move(response))] {
    finish(std::move(*answer));
  });
}

}  // namespace Zorvan
