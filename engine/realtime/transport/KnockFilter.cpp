#include "engine/realtime/transport/KnockFilter.h"

#include <cstddef>
#include <cstring>
#include <optional>

#include "engine/realtime/transport/RelayLink.h"

namespace Zorvan {

namespace {

// Longer than any ticket is good.
constexpr enet_uint32 VisitMilliseconds = 60'000;
constexpr std::size_t UsualVisits = 1024;

thread_local KnockFilter* ServingFilter = nullptr;

// None for a datagram of a connection that there is already.
std::optional<ENetProtocolConnect> ReadFirstCommand(const ENetHost& host) {
  ENetProtocolHeader header{};
  constexpr std::size_t shortHeader = offsetof(ENetProtocolHeader, sentTime);
  if (host.receivedDataLength < shortHeader) return std::nullopt;
  std::memcpy(&header, host.receivedData, shortHeader);
  const enet_uint16 peer = ENET_NET_TO_HOST_16(header.peerID);
  constexpr int peerMask = ~(ENET_PROTOCOL_HEADER_FLAG_MASK | ENET_PROTOCOL_HEADER_SESSION_MASK);
  if ((peer & peerMask) != ENET_PROTOCOL_MAXIMUM_PEER_ID) return std::nullopt;

  const bool hasTime = (peer & ENET_PROTOCOL_HEADER_FLAG_SENT_TIME) != 0;
  const std::size_t start = hasTime ? sizeof(ENetProtocolHeader) : shortHeader;
  ENetProtocolConnect command{};
  if (host.receivedDataLength >= start + sizeof command) {
    std::memcpy(&command, host.receivedData + start, sizeof command);
  }
  return command;
}

}  // namespace

KnockFilter::KnockFilter(ENetHost& host, IRelayHost& relay) : _host(host), _relay(relay) {
  ServingFilter = this;
  _host.intercept = &KnockFilter::Intercept;
}

KnockFilter::~KnockFilter() {
  _host.intercept = nullptr;
  ServingFilter = nullptr;
}

// 1 keeps a datagram from ENet, which calls from C: an exception would end the city.
int KnockFilter::Intercept(ENetHost* host, ENetEvent*) try {
  const std::optional<ENetProtocolConnect> first = ReadFirstCommand(*host);
  return !first || ServingFilter->IsWelcome(host->receivedAddress, *first) ? 0 : 1;
} catch (const std::exception&) {
  return 1;
}

bool KnockFilter::IsWelcome(const ENetAddress& from, const ENetProtocolConnect& connect) {
  const int command = connect.header.command & ENET_PROTOCOL_COMMAND_MASK;
  const std::uint32_t knock = ENET_NET_TO_HOST_32(connect.data);
  if (command != ENET_PROTOCOL_COMMAND_CONNECT || !_relay.Expects(knock)) return false;
  const enet_uint32 now = enet_time_get();
  if (_visits.size() > UsualVisits) {
    std::erase_if(_visits,
                  [now](const auto& visit) { return now - visit.second.At > VisitMilliseconds; });
  }
  const Visit& visit = _visits.try_emplace(knock, from, connect.connectID, now).first->second;
  return visit.From.host == from.host && visit.From.port == from.port &&
         visit.ConnectId == connect.connectID;
}

}  // namespace Zorvan
