#include "engine/realtime/transport/KnockFilter.h"

#include <algorithm>
#include <span>
#include <vector>

#include "engine/core/WhoMakesRoom.h"
#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

namespace {

// Longer than any ticket is good.
constexpr enet_uint32 VisitMilliseconds = 60'000;
constexpr std::size_t UsualVisits = 1024;
// ENet repeats its knock half a second later, and then more and more slowly.
constexpr enet_uint32 ShortestPause = 450;

}  // namespace

bool KnockFilter::IsWelcome(const ENetAddress& from, const ENetProtocolConnect& connect) {
  const int command = connect.header.command & ENET_PROTOCOL_COMMAND_MASK;
  if (command != ENET_PROTOCOL_COMMAND_CONNECT) return false;
  const std::uint32_t knock = ENET_NET_TO_HOST_32(connect.data);
  const enet_uint32 now = enet_time_get();
  if (const auto known = _visits.find(knock); known != _visits.end()) {
    Visit& visit = known->second;
    const bool isSame = visit.From.host == from.host && visit.From.port == from.port &&
                        visit.ConnectId == connect.connectID;
    if (!isSame || now - visit.TriedAt < ShortestPause) return false;
    visit.TriedAt = now;
  }
  const std::optional<std::string> crowd = _relay.WhoKnocks(knock);
  if (!crowd || !MakeRoomFor(*crowd)) return false;
  if (_visits.size() >= _mostVisits) ForgetOldVisits(now);
  _visits.try_emplace(knock, from, connect.connectID, now, *crowd, now);
  return true;
}

// Not at each newcomer, for going through all of them takes its time.
void KnockFilter::ForgetOldVisits(enet_uint32 now) {
  std::erase_if(
      _visits, [now](const auto& visit) { return now - visit.second.BegunAt > VisitMilliseconds; });
  _mostVisits = std::max(UsualVisits, 2 * _visits.size());
}

bool KnockFilter::MakeRoomFor(const std::string& crowd) {
  std::vector<Place> unanswered;
  for (ENetPeer& peer : std::span(_host.peers, _host.peerCount)) {
    if (peer.state != ENET_PEER_STATE_ACKNOWLEDGING_CONNECT) continue;
    const auto visit = _visits.find(peer.eventData);
    if (visit != _visits.end()) unanswered.emplace_back(&peer, &visit->second);
  }
  if (unanswered.size() < MostUnanswered) return true;
  const auto crowdOf = [](const Place& place) { return place.second->Crowd; };
  const std::string greediest = WhoMakesRoom(unanswered, crowd, crowdOf).value_or(crowd);
  std::erase_if(unanswered, [&](const Place& place) { return crowdOf(place) != greediest; });
  const auto oldest = std::ranges::min_element(
      unanswered, {}, [](const Place& place) { return place.second->TriedAt; });
  if (oldest == unanswered.end()) return false;
  enet_peer_reset(oldest->first);
  return true;
}

}  // namespace Zorvan
