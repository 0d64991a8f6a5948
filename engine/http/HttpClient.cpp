#include "engine/http/HttpClient.h"

#include <mutex>

#include "engine/text/Ascii.h"

namespace Zorvan {

// The callbacks of the requests under way. Only the main thread touches them; other threads hold
// weak references and ids.
struct HttpClient::Calls {
  struct Call {
    Done OnDone;
    Progress OnProgress;
  };

  HttpClient* Client = nullptr;
  std::unordered_map<std::uint64_t, Call> Running;
};

HttpClient::HttpClient(Post post) : _post(std::move(post)), _calls(std::make_shared<Calls>()) {
  _calls->Client = this;
}

HttpClient::~HttpClient() = default;

std::shared_ptr<HttpCall> HttpClient::Send(HttpRequest request, Done done, Progress progress) {
  const std::uint64_t id = ++_lastId;
  Exchange exchange;
  exchange.Id = id;
  exchange.Request = std::move(request);
  exchange.Request.Method = Ascii::Upper(exchange.Request.Method);
  if (!exchange.Request.IsBare()) exchange.Request.FollowsRedirects = false;

  exchange.Finish = [post = _post, calls = std::weak_ptr(_calls), id](HttpResponse response) {
    // Shared, because a queue may copy its jobs and a body may be large.
    auto answer = std::make_shared<HttpResponse>(std::move(response));
    post([calls, id, answer] {
      auto held = calls.lock();
      if (!held) return;
      auto call = held->Running.extract(id);
      held.reset();
      if (call && call.mapped().OnDone) call.mapped().OnDone(std::move(*answer));
    });
  };

  if (progress) {
    // A slow main thread gets the latest figures, not a queue of old ones.
    struct Latest {
      std::mutex Mutex;
      std::int64_t Received = 0;
      std::int64_t Total = 0;
      bool IsPosted = false;
    };
    exchange.Report = [post = _post, calls = std::weak_ptr(_calls), id,
                       latest = std::make_shared<Latest>()](std::int64_t received,
                                                            std::int64_t total) {
      {
        std::lock_guard lock(latest->Mutex);
        latest->Received = received;
        latest->Total = total;
        if (std::exchange(latest->IsPosted, true)) return;
      }
      post([calls, id, latest] {
        std::int64_t received, total;
        {
          std::lock_guard lock(latest->Mutex);
          received = latest->Received;
          total = latest->Total;
          latest->IsPosted = false;
        }
        Progress report;
        if (auto held = calls.lock()) {
          auto call = held->Running.find(id);
          if (call != held->Running.end()) report = call->second.OnProgress;
        }
        if (report) report(received, total);
      });
    };
  }

  _calls->Running.emplace(id, Calls::Call{std::move(done), std::move(progress)});
  auto call = std::make_shared<HttpCall>();
  call->_calls = _calls;
  call->_id = id;
  Start(std::move(exchange));
  return call;
}

void HttpCall::Cancel() {
  auto calls = _calls.lock();
  if (!calls) return;
  // Its callbacks are destroyed last: they may hold whatever calls us.
  auto call = calls->Running.extract(_id);
  if (call) calls->Client->Abort(_id);
}

bool HttpCall::IsRunning() const {
  auto calls = _calls.lock();
  return calls && calls->Running.contains(_id);
}

}  // namespace Zorvan
