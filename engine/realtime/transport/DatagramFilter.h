#pragma once

#include <enet/enet.h>

#include <optional>
#include <string_view>
#include <vector>

#include "engine/realtime/transport/KnockFilter.h"
#include "engine/realtime/transport/ReadingTime.h"

namespace Zorvan {

// Looks at every datagram before ENet does, which believes what it reads: it keeps room for all
// that is announced, and goes through all that waits. Whatever no endpoint of ours sends is
// dropped. It belongs to the thread that serves the host.
class DatagramFilter {
 public:
  // Without a relay nobody may begin a connection from outside.
  DatagramFilter(ENetHost& host, IRelayHost* relay);
  ~DatagramFilter();
  DatagramFilter(const DatagramFilter&) = delete;

  // Before ENet looks for datagrams.
  void Pause() { _time.Pause(); }
  // Around what is done because of what a peer has sent.
  void BeginWork(const ENetPeer& peer) { _time.Resume(peer.incomingPeerID); }
  void EndWork() { _time.End(); }
  // When anything last came from there, by ENet's clock.
  enet_uint32 HeardAt(const ENetPeer& peer) const { return _heardAt[peer.incomingPeerID]; }

  // So far an endpoint of ours may be ahead of what has arrived.
  static constexpr enet_uint16 MostAhead = 1024;

 private:
  static int ENET_CALLBACK Intercept(ENetHost* host, ENetEvent* event);
  bool LetsPass(std::string_view datagram);
  bool IsWelcome(std::string_view commands);

  ENetHost& _host;
  std::optional<KnockFilter> _knocks;
  ReadingTime _time;
  std::vector<enet_uint32> _heardAt;
};

}  // namespace Zorvan
