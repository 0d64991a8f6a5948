#pragma once

#include <enet/enet.h>

#include <cstddef>
#include <cstdint>
#include <deque>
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
  void Add(SharedPacket packet, Delivery delivery);
  // As many as can go now; only words, or one packet at a time, if the way there is full. Tells how
  // many bytes that were.
  std::size_t Send(ENetPeer& peer, bool isWayFull = false);
  // At once, whatever waits.
  void Send(ENetPeer& peer, const SharedPacket& packet, Delivery delivery);
  bool IsEmpty() const { return _waiting.empty(); }
  std::size_t BytesUnderWay() const { return _bytesUnderWay; }
  // For whoever lets several take turns.
  std::uint64_t LastTurn = 0;
  // Of all that has not arrived.
  std::size_t Bytes() const { return _waitingBytes + _bytesUnderWay; }

  // What a packet takes besides its content.
  static constexpr std::size_t BytesOfPacket = 256;

 private:
  // What ENet has of one of our packets.
  struct UnderWay {
    Outbox& Owner;
    SharedPacket Bytes;
  };

  bool MayGo(std::size_t bytes, bool isWayFull) const;
  static void ENET_CALLBACK OnGone(ENetPacket* packet);

  std::deque<std::pair<SharedPacket, Delivery>> _waiting;
  std::size_t _waitingBytes = 0, _bytesUnderWay = 0, _packetsUnderWay = 0, _bytesArrived = 0;
};

}  // namespace Zorvan
