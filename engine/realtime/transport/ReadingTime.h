#pragma once

#include <enet/enet.h>

#include <chrono>
#include <cstddef>
#include <optional>
#include <vector>

namespace Zorvan {

// How long ENet works at what each peer sends. Some datagrams are quickly sent and slowly read, and
// all others wait meanwhile.
class ReadingTime {
 public:
  explicit ReadingTime(const ENetHost& host) : _host(host), _spent(host.peerCount) {}

  // A datagram of this peer's is about to be read. False while there is too little time for all,
  // and the peer has had its part.
  bool Begin(std::size_t peer);
  // It has been.
  void End();
  // No more datagrams are there. Nobody pays for the last one, for ENet has done other things
  // since.
  void Pause() { _current.reset(); }

 private:
  using Clock = std::chrono::steady_clock;

  const ENetHost& _host;
  std::vector<std::chrono::nanoseconds> _spent;
  std::chrono::nanoseconds _sum{}, _begun{};
  std::optional<std::size_t> _current;
  Clock::time_point _nextCount;
};

}  // namespace Zorvan
