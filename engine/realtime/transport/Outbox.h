#pragma once

#include <enet/enet.h>

#include <cstddef>
#include <deque>
#include <string>
#include <utility>

#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

// What goes to one peer. ENet goes through all that it has for a peer at every turn, so it gets no
// more than can be on its way at once, and little before it has answered. The peer must be reset
// before its outbox ends.
class Outbox {
 public:
  Outbox() = default;
  Outbox(const Outbox&) = delete;

  // Waits for its turn, or for the connection.
  void Add(std::string packet, Delivery delivery);
  // As many as can go now. Tells how many bytes that were.
  std::size_t Send(ENetPeer& peer);
  // At once, whatever waits.
  void Send(ENetPeer& peer, const std::string& packet, Delivery delivery);
  bool IsEmpty() const { return _waiting.empty(); }
  std::size_t WaitingBytes() const { return _waitingBytes; }
  // Of all that has not arrived.
  std::size_t Bytes() const { return _waitingBytes + _bytesUnderWay; }

  // What a packet takes besides its content.
  static constexpr std::size_t BytesOfPacket = 256;

 private:
  static void ENET_CALLBACK OnGone(ENetPacket* packet);

  std::deque<std::pair<std::string, Delivery>> _waiting;
  std::size_t _waitingBytes = 0, _bytesUnderWay = 0, _packetsUnderWay = 0, _bytesArrived = 0;
};

}  // namespace Zorvan
