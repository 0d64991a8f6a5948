#pragma once

#include "engine/http/HttpClient.h"

namespace Zorvan {

// Answers requests in memory, straight from a function. The function runs inside Send, the answer
// arrives later as with any client.
class HandlerHttpClient : public HttpClient {
 public:
  using Handler = std::function<HttpResponse(const HttpRequest&)>;
  // How many seconds the answer takes; infinity for a server that never answers.
  using Delay = std::function<double(const HttpRequest&)>;
  // Runs a job on the main thread after so many seconds of the clock that the caller chooses.
  using After = std::function<void(double seconds, std::function<void()> job)>;

  HandlerHttpClient(Post post, Handler handler);
  const Handler& GetHandler() const { return _handler; }

  // An answer that takes longer than the request's timeout becomes a connection error.
  void SetDelay(Delay delay, After after);

 protected:
  void Start(Exchange exchange) override;
  void Abort(std::uint64_t id) override {}

 private:
  Handler _handler;
  Delay _delay;
  After _after;
};

}  // namespace Zorvan
