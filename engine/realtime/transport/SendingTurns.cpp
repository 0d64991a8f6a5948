#include "engine/realtime/transport/SendingTurns.h"

#include <algorithm>
#include <queue>
#include <utility>

#include "engine/realtime/transport/Outbox.h"

namespace Zorvan {

namespace {

// Of what an address has had, in each round.
constexpr double Forgotten = 0.01;
// To one address. Its answers come all at once, and what isn't answered in time is sent again.
constexpr std::size_t MostUnderWay = 4 << 20;

}  // namespace

void SendingTurns::Add(ENetPeer& peer, Outbox& out) {
  Address& address = _addresses[peer.address.host];
  address.UnderWay += out.BytesUnderWay();
  if (!out.IsEmpty()) address.Waiting.push_back({&peer, &out});
}

void SendingTurns::Send(std::size_t most) {
  const auto hasHadMore = [](const Address* one, const Address* other) {
    return one->Had > other->Had;
  };
  std::priority_queue<Address*, std::vector<Address*>, decltype(hasHadMore)> turns;
  for (auto& [host, address] : _addresses) {
    // The last one is next.
    std::ranges::sort(address.Waiting, std::greater(),
                      [](const Turn& turn) { return turn.Out->LastTurn; });
    if (!address.Waiting.empty()) turns.push(&address);
  }
  for (std::size_t sent = 0; sent < most && !turns.empty();) {
    Address& address = *turns.top();
    turns.pop();
    const Turn turn = address.Waiting.back();
    address.Waiting.pop_back();
    const std::size_t bytes = turn.Out->Send(*turn.Peer, address.UnderWay >= MostUnderWay);
    if (bytes > 0) turn.Out->LastTurn = ++_lastTurn;
    sent += bytes;
    address.Had += static_cast<double>(bytes);
    address.UnderWay += bytes;
    if (!address.Waiting.empty()) turns.push(&address);
  }
  for (auto& [host, address] : _addresses) {
    address.Waiting.clear();
    address.UnderWay = 0;
    address.Had *= 1 - Forgotten;
  }
  std::erase_if(_addresses, [](const auto& entry) { return entry.second.Had < 1; });
}

}  // namespace Zorvan
