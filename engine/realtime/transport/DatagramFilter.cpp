/*
 * Looks at each datagram before ENet does and decides whether ENet gets it at all. Intercept hands
 * it to LetsPass, which reads the header and sends newcomers to IsWelcome. For a known peer it
 * compares the address, asks the time keeper, and has IsSound walk all commands. One bad command
 * drops the whole datagram, so ENet never acts on the first half of it. The filter must be made on
 * the thread that serves the host, and the host must outlive it.
 */
#include "engine/realtime/transport/DatagramFilter.h"

#include <cstddef>
#include <cstring>
#include <exception>

namespace Zorvan {

namespace {

// What the smallest datagrams leave for a piece of a packet.
constexpr enet_uint32 SmallestPiece =
    ENET_PROTOCOL_MINIMUM_MTU - sizeof(ENetProtocolHeader) - sizeof(ENetProtocolSendFragment);

// ENet's callback has no room for a pointer of ours, so the filter is found through its thread.
// That allows one filter a thread; a second would take the place of the first.
thread_local DatagramFilter* ServingFilter = nullptr;

// Takes a command off the front, without what it carries. None for what ENet doesn't know.
std::optional<ENetProtocol> TakeCommand(std::string_view& commands) {
  // The caller makes sure that there is a first byte. The mask lets through numbers up to 15, more
  // than ENet's table of sizes has, so the kind is checked before the lookup.
  const int kind = commands[0] & ENET_PROTOCOL_COMMAND_MASK;
  const std::size_t size =
      kind < ENET_PROTOCOL_COMMAND_COUNT ? enet_protocol_command_size(kind) : 0;
  if (size == 0 || size > commands.size()) return std::nullopt;
  ENetProtocol command{};
  std::memcpy(&command, commands.data(), size);
  commands.remove_prefix(size);
  return command;
}

// A repeated one lies behind, and ENet needs no search to know it.
bool IsNear(const ENetChannel& channel, enet_uint16 number) {
  // The cast keeps the difference within 16 bits, so it survives the wrap: from 65530 to 4 is 10
  // ahead, while 65529 gives 65535 and counts as behind.
  const auto ahead = static_cast<enet_uint16>(ENET_NET_TO_HOST_16(number) -
                                              channel.incomingReliableSequenceNumber);
  return ahead <= DatagramFilter::MostAhead || ahead > 0x8000;
}

// Pieces other than the last must fill at least the smallest datagram, which limits their count.
// With room for 548 bytes a piece, a packet of 2000 may come in 4 pieces at most.
bool IsHonestPiece(const ENetProtocolSendFragment& piece) {
  const enet_uint32 total = ENET_NET_TO_HOST_32(piece.totalLength);
  const enet_uint32 length = ENET_NET_TO_HOST_16(piece.dataLength);
  const bool isLast = ENET_NET_TO_HOST_32(piece.fragmentOffset) + length == total;
  return ENET_NET_TO_HOST_32(piece.fragmentCount) <= total / SmallestPiece + 1 &&
         (isLast || length >= SmallestPiece);
}

// How much the command carries; none if no endpoint of ours would send it.
std::optional<std::size_t> Judge(const ENetPeer& peer, const ENetProtocol& command) {
  const std::size_t number = command.header.channelID;
  const ENetChannel* channel = number < peer.channelCount ? &peer.channels[number] : nullptr;
  switch (command.header.command & ENET_PROTOCOL_COMMAND_MASK) {
    case ENET_PROTOCOL_COMMAND_ACKNOWLEDGE:
    case ENET_PROTOCOL_COMMAND_VERIFY_CONNECT:
    case ENET_PROTOCOL_COMMAND_DISCONNECT:
    case ENET_PROTOCOL_COMMAND_PING:
    case ENET_PROTOCOL_COMMAND_BANDWIDTH_LIMIT:
    case ENET_PROTOCOL_COMMAND_THROTTLE_CONFIGURE:
      // These consist of their fixed part alone, which TakeCommand has already removed.
      return 0;
    case ENET_PROTOCOL_COMMAND_SEND_RELIABLE:
      if (!channel || !IsNear(*channel, command.header.reliableSequenceNumber)) break;
      return ENET_NET_TO_HOST_16(command.sendReliable.dataLength);
    case ENET_PROTOCOL_COMMAND_SEND_FRAGMENT:
      if (!channel || !IsNear(*channel, command.sendFragment.startSequenceNumber) ||
          !IsHonestPiece(command.sendFragment)) {
        break;
      }
      return ENET_NET_TO_HOST_16(command.sendFragment.dataLength);
    case ENET_PROTOCOL_COMMAND_SEND_UNSEQUENCED:
      return ENET_NET_TO_HOST_16(command.sendUnsequenced.dataLength);
    // Here end, among others, ENet's sequenced unreliable commands and a connect from a peer that
    // already has a number.
    default:
      break;
  }
  return std::nullopt;
}

bool IsSound(const ENetPeer& peer, std::string_view commands) {
  while (!commands.empty()) {
    const std::optional<ENetProtocol> command = TakeCommand(commands);
    const std::optional<std::size_t> size = command ? Judge(peer, *command) : std::nullopt;
    // The length is the sender's claim, so it is held against what is really left before anything
    // is skipped.
    if (!size || *size > commands.size()) return false;
    commands.remove_prefix(*size);
  }
  return true;
}

}  // namespace

DatagramFilter::DatagramFilter(ENetHost& host, IRelayHost* relay)
    : _host(host), _time(host), _heardAt(host.peerCount) {
  // Without a relay there are no knocks, and IsWelcome turns every newcomer away.
  if (relay) _knocks.emplace(_host, *relay);
  ServingFilter = this;
  // Hooked in last, when all that Intercept uses is in place; the destructor unhooks it first for
  // the same reason.
  _host.intercept = &DatagramFilter::Intercept;
}

DatagramFilter::~DatagramFilter() {
  _host.intercept = nullptr;
  ServingFilter = nullptr;
}

// 1 keeps a datagram from ENet, which calls from C: an exception would end the city.
int DatagramFilter::Intercept(ENetHost* host, ENetEvent*) try {
  const std::string_view datagram(reinterpret_cast<const char*>(host->receivedData),
                                  host->receivedDataLength);
  return ServingFilter->LetsPass(datagram) ? 0 : 1;
} catch (const std::exception&) {
  return 1;
}

bool DatagramFilter::LetsPass(std::string_view datagram) {
  // Comes before any return, so that it runs for dropped datagrams too, and before the next Begin.
  _time.End();
  constexpr std::size_t shortHeader = offsetof(ENetProtocolHeader, sentTime);
  if (datagram.size() < shortHeader) return false;
  enet_uint16 first = 0;
  std::memcpy(&first, datagram.data(), sizeof first);
  // Flags, session and peer number share these 16 bits: 0x8003 is peer 3 with a sent time, which
  // makes the header 4 bytes long instead of 2.
  first = ENET_NET_TO_HOST_16(first);
  const std::size_t header =
      first & ENET_PROTOCOL_HEADER_FLAG_SENT_TIME ? sizeof(ENetProtocolHeader) : shortHeader;
  // Compressed commands couldn't be read here. The header is also taken to have no checksum behind
  // it, so the host must run without one.
  if (datagram.size() < header || (first & ENET_PROTOCOL_HEADER_FLAG_COMPRESSED)) return false;
  datagram.remove_prefix(header);

  const std::size_t number =
      first & ~(ENET_PROTOCOL_HEADER_FLAG_MASK | ENET_PROTOCOL_HEADER_SESSION_MASK);
  if (number == ENET_PROTOCOL_MAXIMUM_PEER_ID) return IsWelcome(datagram);
  if (number >= _host.peerCount) return false;
  const ENetPeer& peer = _host.peers[number];
  const ENetAddress& from = _host.receivedAddress;
  // Anyone can write a peer's number, so the address must match too. Only then does the peer count
  // as heard, even if its commands turn out to be unsound.
  if (peer.address.host != from.host || peer.address.port != from.port) return false;
  _heardAt[number] = _host.serviceTime;
  const bool isToBeAnswered =
      !datagram.empty() && (datagram[0] & ENET_PROTOCOL_COMMAND_FLAG_ACKNOWLEDGE);
  // Begin has the first word: when it declines, the commands aren't looked at.
  return _time.Begin(number, isToBeAnswered) && IsSound(peer, datagram);
}

bool DatagramFilter::IsWelcome(std::string_view commands) {
  // A newcomer's datagram must hold one connect command and nothing else. It is copied out because
  // the bytes may not be aligned for the struct.
  if (!_knocks || commands.size() != sizeof(ENetProtocolConnect)) return false;
  ENetProtocolConnect connect{};
  std::memcpy(&connect, commands.data(), sizeof connect);
  return _knocks->IsWelcome(_host.receivedAddress, connect);
}

}  // namespace Zorvan
