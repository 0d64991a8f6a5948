#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

class HttpCall;

// Sends requests and reports back on the main thread. Everything here is called on the main
// thread; the threads of an implementation stay inside it.
class HttpClient {
 public:
  // Queues a job for the main thread; called from any thread.
  using Post = std::function<void(std::function<void()>)>;
  using Done = std::function<void(HttpResponse)>;
  // The total is 0 while it is unknown.
  using Progress = std::function<void(std::int64_t received, std::int64_t total)>;

  explicit HttpClient(Post post);
  // Abandons what is under way: no callback runs any more.
  virtual ~HttpClient();
  HttpClient(const HttpClient&) = delete;
  HttpClient& operator=(const HttpClient&) = delete;

  // `done` runs once, later, never inside Send; every failure arrives there too. The request goes
  // on when the returned handle is dropped.
  std::shared_ptr<HttpCall> Send(HttpRequest request, Done done, Progress progress = {});

 protected:
  // One request on its way. Both functions may be called from any thread, and after the client or
  // the call has gone.
  struct Exchange {
    std::uint64_t Id = 0;
    HttpRequest Request;
    std::function<void(HttpResponse)> Finish;
    // Empty when nobody asked for progress.
    std::function<void(std::int64_t received, std::int64_t total)> Report;
  };

  virtual void Start(Exchange exchange) = 0;
  virtual void Abort(std::uint64_t id) = 0;

 private:
  friend class HttpCall;
  struct Calls;

  Post _post;
  std::shared_ptr<Calls> _calls;
  std::uint64_t _lastId = 0;
};

class HttpCall {
 public:
  // Abandons the exchange: its callbacks don't run any more. Harmless once it has ended.
  void Cancel();
  bool IsRunning() const;

 private:
  friend class HttpClient;

  std::weak_ptr<HttpClient::Calls> _calls;
  std::uint64_t _id = 0;
};

}  // namespace Zorvan
