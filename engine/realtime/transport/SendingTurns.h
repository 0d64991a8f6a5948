#pragma once

#include <enet/enet.h>

#include <cstddef>
#include <cstdint>
#include <unordered_map>
#include <vector>

namespace Zorvan {

class Outbox;

// Who is sent something first when there is more than can go at once: whose address has had least
// lately, and behind it who has waited longest. So a word arrives while others fetch a lot.
class SendingTurns {
 public:
  // All that are there, for this round.
  void Add(ENetPeer& peer, Outbox& out);
  // About so many bytes; the rest comes again in the next round.
  void Send(std::size_t most);

 private:
  struct Turn {
    ENetPeer* Peer;
    Outbox* Out;
  };
  struct Address {
    double Had = 0;
    std::size_t UnderWay = 0;
    std::vector<Turn> Waiting = {};
  };

  std::unordered_map<enet_uint32, Address> _addresses;
  std::uint64_t _lastTurn = 0;
};

}  // namespace Zorvan
