#pragma once

#include <enet/enet.h>

#include <chrono>
#include <cstddef>
#include <optional>
#include <unordered_map>
#include <vector>

namespace Zorvan {

// How long ENet works at what each peer sends. Some datagrams are quickly sent and slowly read, and
// all others wait meanwhile. One address has no more of it for having many connections.
class ReadingTime {
 public:
  explicit ReadingTime(const ENetHost& host) : _host(host), _spent(host.peerCount) {}

  // A datagram of this peer's is about to be read. False while there is too little time for all,
  // and both the peer and its address have had their part.
  bool Begin(std::size_t peer);
  // It has been.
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

  const ENetHost& _host;
  std::vector<std::chrono::nanoseconds> _spent;
  std::unordered_map<enet_uint32, Address> _addresses;
  std::chrono::nanoseconds _sum{}, _begun{};
  std::optional<std::size_t> _current;
  Clock::time_point _nextCount;
};

}  // namespace Zorvan
