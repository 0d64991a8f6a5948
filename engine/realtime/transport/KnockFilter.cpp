#include "engine/realtime/transport/KnockFilter.h"

#include <algorithm>

#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

namespace {

// Longer than any ticket is good.
constexpr enet_uint32 VisitMilliseconds = 60'000;
constexpr std::size_t UsualVisits = 1024;

}  // namespace

bool KnockFilter::IsWelcome(const ENetAddress& from, const ENetProtocolConnect& connect) {
  const int command = connect.header.command & ENET_PROTOCOL_COMMAND_MASK;
  const std::uint32_t knock = ENET_NET_TO_HOST_32(connect.data);
  if (command != ENET_PROTOCOL_COMMAND_CONNECT || !_relay.Expects(knock)) return false;
  const enet_uint32 now = enet_time_get();
  if (_visits.size() >= _mostVisits) ForgetOldVisits(now);
  const Visit& visit = _visits.try_emplace(knock, from, connect.connectID, now).first->second;
  return visit.From.host == from.host && visit.From.port == from.port &&
         visit.ConnectId == connect.connectID;
}

// Not at each newcomer, for going through all of them takes its time.
void KnockFilter::ForgetOldVisits(enet_uint32 now) {
  std::erase_if(_visits,
                [now](const auto& visit) { return now - visit.second.At > VisitMilliseconds; });
  _mostVisits = std::max(UsualVisits, 2 * _visits.size());
}

}  // namespace Zorvan
