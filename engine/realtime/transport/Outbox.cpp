#include "engine/realtime/transport/Outbox.h"

#include <algorithm>
#include <memory>

namespace Zorvan {

namespace {

// With the largest packet on top, its pieces are still within what a DatagramFilter lets pass.
constexpr std::size_t MostBytesUnderWay = 192 << 10;
// Whoever fetches nothing costs no more than this, however much there is for them.
constexpr std::size_t FirstBytesUnderWay = 32 << 10;
// Others may have filled the way to the same address, and fetch nothing.
constexpr std::size_t MostBytesOfWords = 4 << 10;
// Of their contents. ENet has no more on its way, and would go through the rest at every turn.
constexpr std::size_t Window = ENET_PROTOCOL_MAXIMUM_WINDOW_SIZE;

}  // namespace

void Outbox::Add(SharedPacket packet, Delivery delivery) {
  _waitingBytes += packet->size() + BytesOfPacket;
  _waiting.emplace_back(std::move(packet), delivery);
}

bool Outbox::MayGo(std::size_t bytes, bool isWayFull) const {
  if (isWayFull) return _packetsUnderWay == 0 || _bytesUnderWay + bytes <= MostBytesOfWords;
  return _bytesUnderWay < std::min(MostBytesUnderWay, FirstBytesUnderWay + _bytesArrived) &&
         _bytesUnderWay - _packetsUnderWay * BytesOfPacket < Window;
}

std::size_t Outbox::Send(ENetPeer& peer, bool isWayFull) {
  const std::size_t before = _waitingBytes;
  while (!_waiting.empty() && MayGo(_waiting.front().first->size(), isWayFull)) {
    const auto& [packet, delivery] = _waiting.front();
    Send(peer, packet, delivery);
    _waitingBytes -= packet->size() + BytesOfPacket;
    _waiting.pop_front();
  }
  return before - _waitingBytes;
}

void Outbox::Send(ENetPeer& peer, const SharedPacket& bytes, Delivery delivery) {
  const bool isReliable = delivery == Delivery::Reliable;
  const int kind = isReliable ? ENET_PACKET_FLAG_RELIABLE : ENET_PACKET_FLAG_UNSEQUENCED;
  ENetPacket* packet =
      enet_packet_create(bytes->data(), bytes->size(), kind | ENET_PACKET_FLAG_NO_ALLOCATE);
  if (!packet) return;
  packet->userData = new UnderWay{*this, bytes};
  packet->freeCallback = &Outbox::OnGone;
  _bytesUnderWay += bytes->size() + BytesOfPacket;
  ++_packetsUnderWay;
  if (enet_peer_send(&peer, isReliable ? 0 : 1, packet) < 0) enet_packet_destroy(packet);
}

void Outbox::OnGone(ENetPacket* packet) {
  const std::unique_ptr<UnderWay> underWay(static_cast<UnderWay*>(packet->userData));
  Outbox& outbox = underWay->Owner;
  const std::size_t bytes = packet->dataLength + BytesOfPacket;
  outbox._bytesUnderWay -= bytes;
  --outbox._packetsUnderWay;
  if (packet->flags & ENET_PACKET_FLAG_RELIABLE) outbox._bytesArrived += bytes;
}

}  // namespace Zorvan
