#pragma once

#include <microhttpd.h>

#include <chrono>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>

#include "city/server/DownloadPace.h"
#include "city/server/HttpExchange.h"

namespace Zorvan {

// A client's line to the server: what it is doing, and how long the client may take for that. One
// thread at a time.
class HttpConnection {
 public:
  using Clock = std::chrono::steady_clock;
  static constexpr Clock::time_point Never = Clock::time_point::max();

  // The way of a request, in its order; then the next one may come. What the server refuses by itself
  // is Sending at once.
  enum class State {
    // Waits for a request's headers. Those of a small one lead to Receiving at once.
    Open,
    // A large body is to come: a worker shall read the headers, and may refuse it (Answered).
    Announced,
    Judging,
    // The body waits until there is room for it.
    Invited,
    Receiving,
    // A worker shall answer, and does. While there is no answer, or no room for it, that begins anew.
    Received,
    Answering,
    // The answer may have to wait for its time.
    Answered,
    // Leads to Open.
    Sending,
    // Shut, though the library has not closed it yet. Any other may lead here, but for those of a
    // worker: the request has to stay meanwhile. It leads nowhere.
    Ended,
  };

  // The client has so long for a request's headers, and some times as long for more.
  HttpConnection(MHD_Connection* handle, Clock::duration patience);

  // The only way from one state to another.
  void Enter(State next);
  State Now() const { return _now; }
  bool IsWithWorker() const { return _now == State::Judging || _now == State::Answering; }

  // For the client, also while its body waits for room. Never while it waits for its answer.
  Clock::time_point Deadline() const { return _deadline; }
  // A long body and a file may take longer, as long as their line carries them.
  void AllowFor(std::size_t bytes);
  // The client sends nothing of its request, or takes nothing of its answer.
  bool IsSilent();

  MHD_Connection* const Handle;
  const int Socket;
  const std::string Address;
  // As the connection began.
  const double RoundTrip;
  // Each of its requests is refused.
  bool IsUnwelcome = false;
  // The latest one. Kept here, since the library does not tell of every request's end.
  std::unique_ptr<HttpExchange> Exchange;
  DownloadPace Pace;

 private:
  const Clock::duration _patience;
  State _now = State::Open;
  Clock::time_point _deadline;
  // What the client had sent and taken when somebody last asked, and since when that is no more.
  std::uint64_t _moved = 0;
  Clock::time_point _movedAt;
};

}  // namespace Zorvan
