#pragma once

#include <enet/enet.h>

#include <cstddef>
#include <cstdint>
#include <string>
#include <unordered_map>

namespace Zorvan {

class IRelayHost;

// Whether a datagram may begin a connection: only with a knock that the relay expects. ENet keeps a
// place for each of them until it is answered, which its sender may never do, and may be forged. So
// these places are few, and when all are taken, whose newcomers have most of them lose the oldest.
class KnockFilter {
 public:
  KnockFilter(ENetHost& host, IRelayHost& relay) : _host(host), _relay(relay) {}

  bool IsWelcome(const ENetAddress& from, const ENetProtocolConnect& connect);

  static constexpr std::size_t MostUnanswered = 512;

 private:
  struct Visit {
    ENetAddress From;
    enet_uint32 ConnectId;
    enet_uint32 BegunAt;
    // Who knocks.
    std::string Crowd;
    enet_uint32 TriedAt;
  };

  void ForgetOldVisits(enet_uint32 now);
  void MakeRoom();

  ENetHost& _host;
  IRelayHost& _relay;
  // A knock lets one newcomer in, who may repeat it.
  std::unordered_map<std::uint32_t, Visit> _visits;
  std::size_t _mostVisits = 0;
  // So many more may come before the next look at all places.
  std::size_t _room = 0;
};

}  // namespace Zorvan
