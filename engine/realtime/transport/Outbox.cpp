#include "engine/realtime/transport/Outbox.h"

#include <algorithm>

namespace Zorvan {

namespace {

// With the largest packet on top, its pieces are still within what a DatagramFilter lets pass.
constexpr std::size_t MostBytesUnderWay = 192 << 10;
// Whoever fetches nothing costs no more than this, however much there is for them.
constexpr std::size_t FirstBytesUnderWay = 32 << 10;
// Of their contents. ENet has no more on its way, and would go through the rest at every turn.
constexpr std::size_t Window = ENET_PROTOCOL_MAXIMUM_WINDOW_SIZE;

}  // namespace

void Outbox::Add(std::string packet, Delivery delivery) {
  _waitingBytes += packet.size() + BytesOfPacket;
  _waiting.emplace_back(std::move(packet), delivery);
}

std::size_t Outbox::Send(ENetPeer& peer) {
  const std::size_t before = _waitingBytes;
  const std::size_t most = std::min(MostBytesUnderWay, FirstBytesUnderWay + _bytesArrived);
  while (!_waiting.empty() && _bytesUnderWay < most &&
         _bytesUnderWay - _packetsUnderWay * BytesOfPacket < Window) {
    const auto& [packet, delivery] = _waiting.front();
    Send(peer, packet, delivery);
    _waitingBytes -= packet.size() + BytesOfPacket;
    _waiting.pop_front();
  }
  return before - _waitingBytes;
}

void Outbox::Send(ENetPeer& peer, const std::string& bytes, Delivery delivery) {
  const bool isReliable = delivery == Delivery::Reliable;
  ENetPacket* packet =
      enet_packet_create(bytes.data(), bytes.size(),
                         isReliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNSEQUENCED);
  if (!packet) return;
  packet->userData = this;
  packet->freeCallback = &Outbox::OnGone;
  _bytesUnderWay += bytes.size() + BytesOfPacket;
  ++_packetsUnderWay;
  if (enet_peer_send(&peer, isReliable ? 0 : 1, packet) < 0) enet_packet_destroy(packet);
}

void Outbox::OnGone(ENetPacket* packet) {
  Outbox& outbox = *static_cast<Outbox*>(packet->userData);
  const std::size_t bytes = packet->dataLength + BytesOfPacket;
  outbox._bytesUnderWay -= bytes;
  --outbox._packetsUnderWay;
  if (packet->flags & ENET_PACKET_FLAG_RELIABLE) outbox._bytesArrived += bytes;
}

}  // namespace Zorvan
