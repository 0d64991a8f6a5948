#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "city/server/Effort.h"
#include "city/server/Turns.h"
#include "engine/http/HttpRequest.h"
#include "engine/http/HttpResponse.h"

namespace Zorvan {

struct HttpServerOptions {
  // An address of this machine, in digits; 0.0.0.0 stands for all.
  std::string Address = "127.0.0.1";
  // 0 takes any free one.
  int Port = 0;
  // Other users of this machine are refused. Only for an address within the machine.
  bool IsOnlyForThisUser = false;
  // Two PEM files, for HTTPS.
  std::string Certificate, Key;
  // How long a connection may take to send a request's headers. Bodies get some times as long.
  double DeadlineSeconds = 30;
  // For large answers that nobody has fetched yet, and for large requests that are coming in. An
  // address takes a quarter of each, and its other downloads and uploads wait.
  std::size_t RoomForAnswers = 128 << 20;
  std::size_t RoomForBodies = 128 << 20;
  // Beyond these, who has most of them loses some.
  std::size_t MostConnections = 4096;
  // How much may come with a request, by its headers. 0 where nobody takes it.
  std::function<std::size_t(const HttpRequest&)> LargestBody = [](const HttpRequest&) {
    return std::size_t{32 << 20};
  };
  // Says no to a large request by its headers alone, before anything of it is kept.
  std::function<std::optional<HttpResponse>(const HttpRequest&)> Refusal;
  // Empty when all take little.
  std::function<Effort(const HttpRequest&)> EffortOf;
  // What the operator should know.
  std::function<void(const std::string&)> Note;
};

// Real HTTP until it is destroyed. A connection that waits holds no thread, and one that dawdles is
// closed.
class HttpServer {
 public:
  // The request's header with the address that it came from; what the caller says there is dropped.
  static constexpr const char* CallerHeader = "X-Caller-Address";
  static Caller CallerOf(const HttpRequest& request) {
    return {request.Headers.Get(CallerHeader), request.Headers.Get("Authorization")};
  }

  struct Answer {
    // Status 0 breaks the connection off.
    HttpResponse Response;
    // Infinity for an answer that never comes.
    double DelaySeconds = 0;
    // There is none yet, and the request comes again after the delay. It holds no worker meanwhile.
    bool IsPutOff = false;
  };
  // Runs on several threads at once. The request's address has the host that the caller named, with
  // the server's own port.
  using Handler = std::function<Answer(const HttpRequest&)>;

  // Throws std::runtime_error when the address can't be had.
  HttpServer(HttpServerOptions options, Handler handler);
  ~HttpServer();

  int Port() const;

 private:
  class Daemon;
  std::unique_ptr<Daemon> _daemon;
};

}  // namespace Zorvan
