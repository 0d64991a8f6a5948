#include "city/CityServer.h"

// The library was built with it, and its records have fields that depend on it.
#define CPPHTTPLIB_OPENSSL_SUPPORT
#include <httplib.h>

#include <cmath>
#include <condition_variable>
#include <mutex>
#include <stdexcept>
#include <thread>

#include "city/City.h"

namespace Zorvan {

namespace {

// A stand-in for Content-Type while the library reads a request.
constexpr const char* KeptContentType = "X-City-Content-Type";
constexpr std::size_t LargestBody = 64 << 20;

// Forms and ranges are the city's own business: without these the library hands over the body as it
// came and sends the answer as it is.
httplib::Server::HandlerResponse TakeOver(const httplib::Request& constRequest,
                                          httplib::Response&) {
  auto& request = const_cast<httplib::Request&>(constRequest);
  request.ranges.clear();
  const auto type = request.headers.find("Content-Type");
  if (type != request.headers.end()) {
    request.headers.emplace(KeptContentType, type->second);
    request.headers.erase("Content-Type");
  }
  return httplib::Server::HandlerResponse::Unhandled;
}

HttpRequest ToRequest(const httplib::Request& from) {
  HttpRequest request;
  request.Method = from.method == "HEAD" ? "GET" : from.method;
  request.Url = "http://" + from.get_header_value("Host") + from.target;
  for (const auto& [name, value] : from.headers) {
    request.Headers.Set(name == KeptContentType ? "Content-Type" : name, value);
  }
  return request;
}

}  // namespace

struct CityServer::Connection {
  explicit Connection(City& city) : Town(city) {}

  void Answer(HttpRequest request, httplib::Response& to) {
    CityScript::Answer answer = Town.Answer(request);
    if (!Wait(answer.DelaySeconds) || answer.Response->Status == 0) return Drop(to);
    to.status = static_cast<int>(answer.Response->Status);
    std::string type;
    for (const auto& [name, value] : answer.Response->Headers) {
      if (name == "Content-Type") {
        type = value;
      } else {
        to.set_header(name, value);
      }
    }
    to.set_content(std::move(answer.Response->Body), type);
  }

  // False when the server stopped meanwhile.
  bool Wait(double seconds) {
    if (seconds <= 0) return true;
    std::unique_lock lock(Mutex);
    const auto isStopping = [this] { return IsStopping; };
    if (std::isinf(seconds)) {
      Stopping.wait(lock, isStopping);
      return false;
    }
    return !Stopping.wait_for(lock, std::chrono::duration<double>(seconds), isStopping);
  }

  // Promises a body and breaks off: the client is left without an answer.
  static void Drop(httplib::Response& to) {
    to.set_content_provider(1, "text/plain",
                            [](std::size_t, std::size_t, httplib::DataSink&) { return false; });
  }

  City& Town;
  httplib::Server Server;
  std::thread Thread;
  std::mutex Mutex;
  std::condition_variable Stopping;
  bool IsStopping = false;
};

CityServer::CityServer(City& city, int port) : _connection(std::make_unique<Connection>(city)) {
  httplib::Server& server = _connection->Server;
  server.set_pre_routing_handler(TakeOver);
  server.set_payload_max_length(LargestBody);
  server.set_keep_alive_timeout(1);
  // Otherwise every answer waits for the client to acknowledge its headers.
  server.set_tcp_nodelay(true);

  const auto withoutBody = [this](const httplib::Request& request, httplib::Response& response) {
    _connection->Answer(ToRequest(request), response);
  };
  const auto withBody = [this](const httplib::Request& from, httplib::Response& response,
                               const httplib::ContentReader& read) {
    HttpRequest request = ToRequest(from);
    const std::string length = from.get_header_value("Content-Length");
    const bool hasBody = from.has_header("Transfer-Encoding") || (!length.empty() && length != "0");
    if (hasBody || from.has_header(KeptContentType)) request.Body.emplace();
    const auto append = [&](const char* bytes, std::size_t count) {
      // The library looks only at the length that is announced, not at what is sent in pieces or
      // unpacked.
      if (count > LargestBody - request.Body->size()) return false;
      request.Body->append(bytes, count);
      return true;
    };
    // When it fails, the library has set the status that says why.
    if (!hasBody || read(append)) _connection->Answer(std::move(request), response);
  };
  server.Get(".*", withoutBody).Options(".*", withoutBody);
  server.Post(".*", withBody).Put(".*", withBody).Patch(".*", withBody).Delete(".*", withBody);

  _port = port == 0 ? server.bind_to_any_port("127.0.0.1")
                    : (server.bind_to_port("127.0.0.1", port) ? port : -1);
  if (_port <= 0) throw std::runtime_error("The city can't open port " + std::to_string(port));
  _connection->Thread = std::thread([&server] { server.listen_after_bind(); });
}

CityServer::~CityServer() {
  {
    const std::lock_guard lock(_connection->Mutex);
    _connection->IsStopping = true;
  }
  _connection->Stopping.notify_all();
  // A server that has not begun to listen yet can't be stopped.
  while (!_connection->Server.is_running()) std::this_thread::yield();
  _connection->Server.stop();
  _connection->Thread.join();
}

}  // namespace Zorvan
