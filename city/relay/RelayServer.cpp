/*
 * Opens a UDP endpoint for a relay, which a shared_ptr must already own, and tells the relay which
 * port it got.
 */
#include "city/relay/RelayServer.h"

#include "city/relay/Relay.h"
#include "engine/realtime/transport/UdpEndpoint.h"

namespace Zorvan {

RelayServer::RelayServer(Relay& relay, const std::string& address, int port)
    : _endpoint(std::make_unique<UdpEndpoint>(relay.shared_from_this(), address, port)) {
  relay.Port = Port();
}

RelayServer::~RelayServer() = default;

int RelayServer::Port() const {
  return _endpoint->Port();
}

}  // namespace Zorvan
