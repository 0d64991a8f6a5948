#pragma once

#include <memory>
#include <string>
#include <thread>

#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

// Connections over UDP, served by a thread of their own: they live on while no frame runs.
class UdpEndpoint : public RelayNetwork {
 public:
  // For an app, which only connects: to the address, if there is one, whatever host it asks for.
  explicit UdpEndpoint(std::string everyHostAt = {});
  // For a relay. Port 0 takes any free one; throws std::runtime_error when the port can't be had.
  UdpEndpoint(std::shared_ptr<IRelayHost> host, const std::string& address, int port);
  // Says goodbye to all connections.
  ~UdpEndpoint() override;

  int Port() const;
  std::shared_ptr<RelayLink> Connect(const std::string& host, int port, std::uint32_t knock,
                                     std::shared_ptr<ILinkListener> listener) override;

 private:
  class Worker;

  const std::string _everyHostAt;
  std::unique_ptr<Worker> _worker;
  std::thread _thread;
};

}  // namespace Zorvan
