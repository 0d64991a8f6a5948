#pragma once

#include <enet/enet.h>

#include <cstddef>
#include <cstdint>
#include <unordered_map>

namespace Zorvan {

class IRelayHost;

// Whether a datagram may begin a connection: only with a knock that the relay expects. ENet keeps a
// place for each of them, though its sender may be forged, and they would fill up the host.
class KnockFilter {
 public:
  explicit KnockFilter(IRelayHost& relay) : _relay(relay) {}

  bool IsWelcome(const ENetAddress& from, const ENetProtocolConnect& connect);

 private:
  struct Visit {
    ENetAddress From;
    enet_uint32 ConnectId;
    enet_uint32 At;
  };

  void ForgetOldVisits(enet_uint32 now);

  IRelayHost& _relay;
  // A knock lets one newcomer in, who may repeat it.
  std::unordered_map<std::uint32_t, Visit> _visits;
  std::size_t _mostVisits = 0;
};

}  // namespace Zorvan
