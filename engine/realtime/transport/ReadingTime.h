#pragma once

#include <enet/enet.h>

#include <chrono>
#include <cstddef>
#include <optional>
#include <unordered_map>
#include <vector>

namespace Zorvan {

// How long the relay works at what each peer sends. Some datagrams are quickly sent and slowly
// read, and all others wait meanwhile. One address has no more of it for having many connections.
class ReadingTime {
 public:
  explicit ReadingTime(const ENetHost& host) : _host(host), _spent(host.peerCount) {}

  // A datagram of this peer's is about to be read, and maybe to be answered. False while there is
  // too little time for all, and both the peer and its address have had their part.
  bool Begin(std::size_t peer, bool isToBeAnswered);
  // What was read is about to be obeyed.
  void Resume(std::size_t peer);
  // It has been read or obeyed.
  void End();
  // No more datagrams are there. Nobody pays for the last one, for ENet has done other things
  // since.
  void Pause() { _current.reset(); }

 private:
  using Clock = std::chrono::steady_clock;
  // Of those who have sent anything in this span.
  struct Address {
    std::chrono::nanoseconds Spent{};
    int Peers = 0;
  };

  Address& AddressOf(std::size_t peer) { return _addresses[_host.peers[peer].address.host]; }
  void BeginSpan();
  // For what goes on until End.
  void LetPay(std::size_t peer, std::chrono::nanoseconds inAdvance);

  const ENetHost& _host;
  std::vector<std::chrono::nanoseconds> _spent;
  std::unordered_map<enet_uint32, Address> _addresses;
  int _busyAddresses = 0;
  std::chrono::nanoseconds _sum{}, _begun{};
  std::optional<std::size_t> _current;
  Clock::time_point _nextCount;
};

}  // namespace Zorvan
