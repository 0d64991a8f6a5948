/*
 * Matches each connect command with what is remembered under its knock, asks the relay host about
 * it, and only then takes one from _room. When _room is used up, the host's peers are counted anew
 * and some unanswered ones may be reset. Peers lead back to their visits through eventData, where
 * ENet keeps the knock.
 */
#include "engine/realtime/transport/KnockFilter.h"

#include <algorithm>
#include <functional>
#include <map>
#include <span>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

namespace {

// Longer than any ticket is good.
constexpr enet_uint32 VisitMilliseconds = 60'000;
constexpr std::size_t UsualVisits = 1024;
// ENet repeats its knock half a second later, and then more and more slowly.
constexpr enet_uint32 ShortestPause = 450;
constexpr std::size_t RoomAtOnce = KnockFilter::MostUnanswered / 16;

}  // namespace

bool KnockFilter::IsWelcome(const ENetAddress& from, const ENetProtocolConnect& connect) {
  const int command = connect.header.command & ENET_PROTOCOL_COMMAND_MASK;
  if (command != ENET_PROTOCOL_COMMAND_CONNECT) return false;
  const std::uint32_t knock = ENET_NET_TO_HOST_32(connect.data);
  const enet_uint32 now = enet_time_get();
  // A known knock passes again only from the same host and port with the same connect id, and not
  // within 450 ms of its last try. The unsigned difference stays right when the clock wraps.
  if (const auto known = _visits.find(knock); known != _visits.end()) {
    Visit& visit = known->second;
    const bool isSame = visit.From.host == from.host && visit.From.port == from.port &&
                        visit.ConnectId == connect.connectID;
    if (!isSame || now - visit.TriedAt < ShortestPause) return false;
    visit.TriedAt = now;
  }
  const std::optional<std::string> crowd = _relay.WhoKnocks(knock);
  if (!crowd) return false;
  if (_room == 0) MakeRoom();
  --_room;
  if (_visits.size() >= _mostVisits) ForgetOldVisits(now);
  // Changes nothing for a visit that is still known, so a repeat doesn't renew BegunAt.
  _visits.try_emplace(knock, from, connect.connectID, now, *crowd, now);
  return true;
}

// Not at each newcomer, for going through all of them takes its time.
void KnockFilter::ForgetOldVisits(enet_uint32 now) {
  std::erase_if(
      _visits, [now](const auto& visit) { return now - visit.second.BegunAt > VisitMilliseconds; });
  // If 3000 visits are left, the next search comes at 6000.
  _mostVisits = std::max(UsualVisits, 2 * _visits.size());
}

// For several newcomers at once, for there are thousands of places to look at.
void KnockFilter::MakeRoom() {
  using Place = std::pair<enet_uint32, ENetPeer*>;
  std::map<std::string_view, std::vector<Place>> crowds;
  std::size_t unanswered = 0;
  for (ENetPeer& peer : std::span(_host.peers, _host.peerCount)) {
    if (peer.state != ENET_PEER_STATE_ACKNOWLEDGING_CONNECT) continue;
    const auto visit = _visits.find(peer.eventData);
    if (visit == _visits.end()) continue;
    crowds[visit->second.Crowd].emplace_back(visit->second.TriedAt, &peer);
    ++unanswered;
  }
  for (auto& [name, places] : crowds) std::ranges::sort(places, std::greater());
  // The largest crowd loses the place whose last try is oldest, which the sorting has put at the
  // back. With 500 unanswered, 20 are reset and _room becomes 32; with 100 none is, and it becomes
  // 412.
  for (; unanswered + RoomAtOnce > MostUnanswered; --unanswered) {
    const auto sizeOf = [](const auto& crowd) { return crowd.second.size(); };
    std::vector<Place>& places = std::ranges::max_element(crowds, {}, sizeOf)->second;
    enet_peer_reset(places.back().second);
    places.pop_back();
  }
  _room = MostUnanswered - unanswered;
}

}  // namespace Zorvan
