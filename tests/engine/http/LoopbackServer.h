/*
 * Opens a listening socket on this machine and serves it from a thread of its own. The thread
 * gathers bytes until a request is complete, calls the function and sends back what it returns.
 * The function therefore runs on that thread, and what it shares with a test may be touched only
 * while no request is being handled.
 */
#pragma once

#include <arpa/inet.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <functional>
#include <string>
#include <thread>

namespace Zorvan {

// Shows the bytes that travel: takes one connection after the other and answers each request with
// the bytes that the function returns.
class LoopbackServer {
 public:
  // Empty Bytes with KeepOpen leave the client waiting; with Close they drop the connection
  // without a word.
  struct Answer {
    std::string Bytes;
    enum { KeepOpen, Close } Then = KeepOpen;
  };
  using Respond = std::function<Answer(const std::string& request)>;

  explicit LoopbackServer(Respond respond) : _respond(std::move(respond)) {
    _listener = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{};
    address.sin_family = AF_INET;
    address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
    bind(_listener, reinterpret_cast<sockaddr*>(&address), sizeof(address));
    listen(_listener, 8);
    // The address was bound with port 0, which lets the system choose a free one; getsockname
    // tells which it is.
    socklen_t size = sizeof(address);
    getsockname(_listener, reinterpret_cast<sockaddr*>(&address), &size);
    _port = ntohs(address.sin_port);
    _thread = std::thread([this] { Run(); });
  }

  // The client must be gone, or have closed its connections.
  ~LoopbackServer() {
    // The shutdown makes the waiting accept fail, which ends the thread's loop. The descriptor is
    // closed after the join, so its number can't be reused while the thread still needs it.
    shutdown(_listener, SHUT_RDWR);
    _thread.join();
    close(_listener);
  }

  std::string Url(const std::string& path) const {
    return "http://127.0.0.1:" + std::to_string(_port) + path;
  }

  static Answer Ok(const std::string& body, const std::string& headers = "") {
    return {"HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(body.size()) + "\r\n" + headers +
            "\r\n" + body};
  }

  // Counted on the server's thread and read by tests on theirs, hence atomic.
  std::atomic<int> Connections = 0;

 private:
  void Run() {
    int connection;
    while ((connection = accept(_listener, nullptr, nullptr)) >= 0) {
      ++Connections;
      Serve(connection);
      close(connection);
    }
  }

  void Serve(int connection) {
    std::string received;
    char buffer[4096];
    ssize_t count;
    // A request may come in several pieces. Zero means that the client has closed the connection.
    while ((count = recv(connection, buffer, sizeof(buffer), 0)) > 0) {
      received.append(buffer, static_cast<std::size_t>(count));
      if (!IsComplete(received)) continue;
      const Answer answer = _respond(received);
      received.clear();
      // Without MSG_NOSIGNAL, sending to a client that has gone would end the whole process with
      // SIGPIPE.
      send(connection, answer.Bytes.data(), answer.Bytes.size(), MSG_NOSIGNAL);
      if (answer.Then == Answer::Close) return;
    }
  }

  // If the blank line starts at byte 50 and the length is 5, the request is complete at 59 bytes.
  // A missing header gives npos, which is larger than end and so counts as no body, as does a
  // match within the body. The name must be spelled exactly like this.
  static bool IsComplete(const std::string& request) {
    const auto end = request.find("\r\n\r\n");
    if (end == std::string::npos) return false;
    const auto length = request.find("Content-Length: ");
    const std::size_t body = length < end ? std::stoul(request.substr(length + 16)) : 0;
    return request.size() >= end + 4 + body;
  }

  Respond _respond;
  int _listener = -1;
  int _port = 0;
  std::thread _thread;
};

}  // namespace Zorvan
