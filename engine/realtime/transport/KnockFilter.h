#pragma once

#include <enet/enet.h>

#include <cstdint>
#include <unordered_map>

namespace Zorvan {

class IRelayHost;

// Drops every datagram that would begin a connection without a knock that the relay expects. ENet
// keeps a place for each of them, though its sender may be forged, and they would fill up the host.
// It belongs to the thread that serves the host.
class KnockFilter {
 public:
  KnockFilter(ENetHost& host, IRelayHost& relay);
  ~KnockFilter();
  KnockFilter(const KnockFilter&) = delete;

 private:
  struct Visit {
    ENetAddress From;
    enet_uint32 ConnectId;
    enet_uint32 At;
  };

  static int ENET_CALLBACK Intercept(ENetHost* host, ENetEvent* event);
  bool IsWelcome(const ENetAddress& from, const ENetProtocolConnect& connect);

  ENetHost& _host;
  IRelayHost& _relay;
  // A knock lets one newcomer in, who may repeat it.
  std::unordered_map<std::uint32_t, Visit> _visits;
};

}  // namespace Zorvan
