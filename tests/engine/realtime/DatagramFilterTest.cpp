/*
 * Checks which raw ENet datagrams reach ENet and which are stopped before it handles them. The
 * fixture sets up a host with one peer, writes by hand how far that peer's reliable numbers have
 * arrived, and lays a filter over the host. Helpers build commands byte by byte in network order
 * and give them straight to the host's intercept hook, so no second endpoint has to answer.
 */
#include <gtest/gtest.h>

#include <cstring>
#include <string>

#include "engine/realtime/transport/DatagramFilter.h"

namespace Zorvan {

namespace {

// Near the top of 16 bits, so that numbers ahead wrap: 65,000 + 900 goes out as 364 and must still
// count as ahead, not as long past.
constexpr enet_uint16 LastArrived = 65'000;

// A host with one peer, which has sent all up to a number.
class DatagramFilterTest : public testing::Test {
 protected:
  DatagramFilterTest() {
    enet_initialize();
    _host = enet_host_create(nullptr, 4, 2, 0, 0);
    ENetAddress address{};
    enet_address_set_host_ip(&address, "127.0.0.1");
    address.port = 9;
    _peer = enet_host_connect(_host, &address, 2, 0);
    _peer->channels[0].incomingReliableSequenceNumber = LastArrived;
    _host->receivedAddress = address;
    _filter.emplace(*_host, nullptr);
  }
  ~DatagramFilterTest() override {
    _filter.reset();
    enet_host_destroy(_host);
  }

  template <class T>
  static std::string Command(int kind, int number, T command, std::size_t carried = 0) {
    command.header = {static_cast<enet_uint8>(kind), 0,
                      ENET_HOST_TO_NET_16(static_cast<enet_uint16>(number))};
    return std::string(reinterpret_cast<const char*>(&command), sizeof command) +
           std::string(carried, 'x');
  }
  // The header announces size bytes, but three follow whatever it says; a size of 900 thus claims
  // more than the datagram holds.
  static std::string Reliable(int number, std::size_t size = 3) {
    return Command(ENET_PROTOCOL_COMMAND_SEND_RELIABLE, number,
                   ENetProtocolSendReliable{{}, ENET_HOST_TO_NET_16(size)}, 3);
  }
  // The start number goes into both the command header and the fragment's own field. The fragment
  // number stays 0, even where the offset is a second piece's.
  static std::string Piece(int kind, enet_uint32 count, enet_uint32 total, enet_uint32 offset,
                           std::size_t size, int start = LastArrived + 1) {
    return Command(kind, start,
                   ENetProtocolSendFragment{{},
                                            ENET_HOST_TO_NET_16(static_cast<enet_uint16>(start)),
                                            ENET_HOST_TO_NET_16(size),
                                            ENET_HOST_TO_NET_32(count),
                                            0,
                                            ENET_HOST_TO_NET_32(total),
                                            ENET_HOST_TO_NET_32(offset)},
                   size);
  }
  // The two bytes of peer number are a whole ENet header, as the flag for a sent time is not set
  // in them. receivedData points into a local string and holds for this call alone. A 0 from the
  // hook tells ENet to go on with the datagram.
  bool Passes(const std::string& commands, enet_uint16 peer = 0) {
    std::string datagram(2, '\0');
    peer = ENET_HOST_TO_NET_16(peer);
    std::memcpy(datagram.data(), &peer, 2);
    datagram += commands;
    _host->receivedData = reinterpret_cast<enet_uint8*>(datagram.data());
    _host->receivedDataLength = datagram.size();
    return _host->intercept(_host, nullptr) == 0;
  }

  ENetHost* _host = nullptr;
  ENetPeer* _peer = nullptr;
  std::optional<DatagramFilter> _filter;
};

TEST_F(DatagramFilterTest, WhatEndpointsSendPasses) {
  constexpr int fragment = ENET_PROTOCOL_COMMAND_SEND_FRAGMENT;
  // The sizes are those of an honest cut: 2000 bytes are 1372 + 628, and 256 KiB need 192 pieces,
  // since 191 cover 262,052 of 262,144 bytes.
  const std::string cases[] = {
      Command(ENET_PROTOCOL_COMMAND_PING, 1, ENetProtocolPing{}),
      Command(ENET_PROTOCOL_COMMAND_ACKNOWLEDGE, 1, ENetProtocolAcknowledge{}) +
          Reliable(LastArrived + 1) + Reliable(LastArrived + 2),
      Command(ENET_PROTOCOL_COMMAND_SEND_UNSEQUENCED, 0,
              ENetProtocolSendUnsequenced{{}, 0, ENET_HOST_TO_NET_16(3)}, 3),
      // Sent again, and past the greatest number.
      Reliable(LastArrived), Reliable(LastArrived - 900), Reliable(LastArrived + 900),
      Piece(fragment, 2, 2000, 0, 1372), Piece(fragment, 2, 2000, 1372, 628),
      Piece(fragment, 192, 256 << 10, 0, 1372)};
  for (const std::string& commands : cases) EXPECT_TRUE(Passes(commands)) << &commands - cases;
}

TEST_F(DatagramFilterTest, NothingIsKeptForWhatNoEndpointSends) {
  constexpr int fragment = ENET_PROTOCOL_COMMAND_SEND_FRAGMENT;
  constexpr int unreliableFragment = ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE_FRAGMENT;
  // With the table above this brackets the window: 900 ahead passes, 1100 does not. The unreliable
  // fragment of 2000 bytes has the sizes of a reliable one that passes, so its kind decides. One
  // bad command condemns the datagram, even behind a good one.
  const std::string cases[] = {
      // More pieces than bytes, of either kind, and tiny ones.
      Piece(unreliableFragment, 1 << 20, 1, 0, 1), Piece(unreliableFragment, 2, 2000, 0, 1372),
      Piece(fragment, 1 << 20, 1, 0, 1), Piece(fragment, 2, 2000, 0, 1),
      Command(ENET_PROTOCOL_COMMAND_SEND_UNRELIABLE, 0, ENetProtocolSendUnreliable{}),
      // Far ahead of what is awaited.
      Reliable(LastArrived + 1100), Reliable(LastArrived + 28'000),
      Piece(fragment, 2, 2000, 0, 1372, LastArrived + 5000),
      Reliable(LastArrived + 1) + Reliable(LastArrived + 28'000),
      // Longer than the datagram, unknown, cut off.
      Reliable(LastArrived + 1, 900), std::string(8, '\x0F'), std::string(8, '\0'),
      std::string(1, '\x06'), Command(ENET_PROTOCOL_COMMAND_CONNECT, 1, ENetProtocolConnect{})};
  for (const std::string& commands : cases) EXPECT_FALSE(Passes(commands)) << &commands - cases;
  // The host has four slots and its connection took the first: 3 is a slot without a connection,
  // 900 lies past the last slot.
  EXPECT_FALSE(Passes(Reliable(1), 3)) << "of a peer that there is not";
  EXPECT_FALSE(Passes(Reliable(1), 900));
  EXPECT_FALSE(Passes(Command(ENET_PROTOCOL_COMMAND_CONNECT, 1, ENetProtocolConnect{}),
                      ENET_PROTOCOL_MAXIMUM_PEER_ID))
      << "nobody connects to an app";
  ++_host->receivedAddress.port;
  EXPECT_FALSE(Passes(Reliable(LastArrived + 1))) << "from somebody else";
}

}  // namespace

}  // namespace Zorvan
