#pragma once

#include <memory>
#include <string>

namespace Zorvan {

class Relay;
class UdpEndpoint;

// Opens a relay to UDP, on a thread of its own, until it is destroyed.
class RelayServer {
 public:
  // An IPv4 address; port 0 takes any free one. Throws std::runtime_error when they can't be had.
  RelayServer(Relay& relay, const std::string& address, int port);
  ~RelayServer();

  int Port() const;

 private:
  std::unique_ptr<UdpEndpoint> _endpoint;
};

}  // namespace Zorvan
